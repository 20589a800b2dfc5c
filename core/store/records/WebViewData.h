/*
 * Keeps one number for each type of web view, in a dictionary that starts empty.
 */
#pragma once

#include "core/store/Record.h"
#include "core/store/SavedEnums.h"
#include "engine/base/OrderedMap.h"

namespace Store {

struct WebViewData : Record<WebViewData> {
    Engine::OrderedMap<Data::WebView::WebViewType, int> WebViewShowCountDict;
    FIELDS(WebViewShowCountDict)
};

}  // namespace Store
