// What something is doing, and what it does when that changes.
//     static const State<XwNpc> s_run{&XwNpc::RunStateEnter, &XwNpc::RunStateExecute, &XwNpc::RunStateExit};
//     m_stateMachine.ChangeState(&s_run);
#pragma once
#include "Log.h"

struct Telegram;

// The hooks of the owner that make up a state; missing ones do nothing.
template <class T>
struct State {
    void (T::*Enter)() = nullptr;
    void (T::*Execute)() = nullptr;
    void (T::*Exit)() = nullptr;
    bool (T::*OnMessage)(const Telegram&) = nullptr;  // true when it was for this state
};

template <class T>
class StateMachine {
public:
    using StatePtr = const State<T>*;  // states live for the whole run
    explicit StateMachine(T& owner) : mOwner(owner) {}

    void SetCurrState(StatePtr state) { Call(mCurrState = state, &State<T>::Enter); }      // the first one
    void SetGlobalState(StatePtr state) { Call(mGlobalState = state, &State<T>::Enter); }  // runs beside the others
    void ChangeState(StatePtr state) {
        if (!state) return Log::Error("ChangeState, state==null");
        mPrevState = mCurrState;
        Call(mCurrState, &State<T>::Exit);
        Call(mCurrState = state, &State<T>::Enter);
    }
    void ChangeToPrevState() { ChangeState(mPrevState); }
    void SMUpdate() {  // the owner calls it each frame
        Call(mGlobalState, &State<T>::Execute);
        Call(mCurrState, &State<T>::Execute);
    }
    bool HandleMessage(const Telegram& telegram) {
        return Offer(mCurrState, telegram) || Offer(mGlobalState, telegram);
    }
    bool CurrStateEquals(StatePtr state) const { return state && mCurrState == state; }
    StatePtr F_GetCurrenState() const { return mCurrState; }

private:
    void Call(StatePtr state, void (T::*State<T>::*hook)()) {
        if (state && state->*hook) (mOwner.*(state->*hook))();
    }
    bool Offer(StatePtr state, const Telegram& telegram) {
        return state && state->OnMessage && (mOwner.*(state->OnMessage))(telegram);
    }

    T& mOwner;
    StatePtr mPrevState = nullptr, mCurrState = nullptr, mGlobalState = nullptr;
};
