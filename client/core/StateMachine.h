// A state machine: calls methods of its owner when the state changes, and in each frame.
//     static const State<XwNpc> s_run{&XwNpc::RunStateEnter, &XwNpc::RunStateExecute, &XwNpc::RunStateExit};
//     m_stateMachine.ChangeState(&s_run);
#pragma once
#include "Log.h"

struct Telegram;

// A state, defined by methods of the owner. Each may be null.
template <class T>
struct State {
    void (T::*Enter)() = nullptr;
    void (T::*Execute)() = nullptr;
    void (T::*Exit)() = nullptr;
    bool (T::*OnMessage)(const Telegram&) = nullptr;  // returns true if it was handled
};

template <class T>
class StateMachine {
public:
    using StatePtr = const State<T>*;  // must never be destroyed
    explicit StateMachine(T& owner) : mOwner(owner) {}

    void SetCurrState(StatePtr state) { Call(mCurrState = state, &State<T>::Enter); }      // the initial state
    void SetGlobalState(StatePtr state) { Call(mGlobalState = state, &State<T>::Enter); }  // active in every state
    void ChangeState(StatePtr state) {
        if (!state) return Log::Error("ChangeState, state==null");
        mPrevState = mCurrState;
        Call(mCurrState, &State<T>::Exit);
        Call(mCurrState = state, &State<T>::Enter);
    }
    void ChangeToPrevState() { ChangeState(mPrevState); }
    void SMUpdate() {  // to be called by the owner in each frame
        Call(mGlobalState, &State<T>::Execute);
        Call(mCurrState, &State<T>::Execute);
    }
    bool HandleMessage(const Telegram& telegram) {
        return PassToState(mCurrState, telegram) || PassToState(mGlobalState, telegram);
    }
    bool CurrStateEquals(StatePtr state) const { return state && mCurrState == state; }
    StatePtr F_GetCurrenState() const { return mCurrState; }

private:
    void Call(StatePtr state, void (T::*State<T>::*hook)()) {
        if (state && state->*hook) (mOwner.*(state->*hook))();
    }
    bool PassToState(StatePtr state, const Telegram& telegram) {
        return state && state->OnMessage && (mOwner.*(state->OnMessage))(telegram);
    }

    T& mOwner;
    StatePtr mPrevState = nullptr, mCurrState = nullptr, mGlobalState = nullptr;
};
