// Sorts a list by a key, lowest first. Not stable: the algorithm determines the order of entries with equal keys.
// Players know their lists by heart, so don't replace it by std::sort or std::stable_sort.
//
//     ExchangeSort(books, &XwLocalItemInfo::m_qulity);
//     ExchangeSort(cards, GetLevel, std::greater());  // highest first
#pragma once
#include <algorithm>
#include <functional>

template <std::ranges::random_access_range List, class Key, class Order = std::less<>>
void ExchangeSort(List&& list, const Key& key, Order isBefore = {}) {
    for (auto a = list.begin(); a != list.end(); ++a)
        for (auto b = a + 1; b != list.end(); ++b)
            if (isBefore(std::invoke(key, *b), std::invoke(key, *a))) std::iter_swap(a, b);
}
