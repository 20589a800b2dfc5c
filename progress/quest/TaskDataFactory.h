/*
 * Lends out task records from one shared pool, and makes a new one when the pool has none.
 */
#pragma once

#include "core/store/records/TaskData.h"

namespace Data::Task {

// Records of tasks are used again.
class TaskDataFactory {
public:
    static Pool::Ref<Store::OneTaskData> Pop() {
        auto task = pool_.Pop();
        if (!task) task = Pool::Make<Store::OneTaskData>();
        // Clears what the last task left in a reused record.
        task->Reset();
        return task;
    }
    static void Push(Pool::Ref<Store::OneTaskData> task) { pool_.Push(std::move(task)); }

private:
    static inline Pool::InfoPool<Store::OneTaskData> pool_{32};
};

}  // namespace Data::Task
