import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { uuid } from '@/utils/CryptoUtils';
import { isAppResumeFromBackground, useAppStateListener } from './appState';

interface Task {
  name?: string;
  callback: () => void;
}
export interface ResumeQueue {
  /** Queues a task for each return to the foreground, until it is cleared. Returns its id. */
  addQueuedTask(task: Task): string;
  clearQueuedTask(id: string): void;
}

interface Options {
  topPriorityTask: Task;
  isTopPriorityTaskFinished: boolean;
  onQueuedTasksCompleted: () => void;
}

/**
 * On each return to the foreground, the top-priority task runs first. Once it has finished, all queued tasks run once,
 * in order.
 */
export function useAppResumeFromBackgroundPrioritizedTasksListener(options: Options): ResumeQueue {
  const { isTopPriorityTaskFinished } = options;
  const [tasks, setTasks] = useState<readonly (Task & { id: string })[]>([]);
  const finishedTasks = useRef(new Set<string>());
  const latestOptions = useRef(options);
  useEffect(() => {
    latestOptions.current = options;
  });

  useAppStateListener((previous, next) => {
    if (isAppResumeFromBackground(previous, next)) latestOptions.current.topPriorityTask.callback();
  });

  useEffect(() => {
    if (!isTopPriorityTaskFinished) return finishedTasks.current.clear();
    for (const { id, callback } of tasks) {
      if (finishedTasks.current.has(id)) continue;
      finishedTasks.current.add(id);
      callback();
    }
    latestOptions.current.onQueuedTasksCompleted();
  }, [isTopPriorityTaskFinished, tasks]);

  const addQueuedTask = useCallback((task: Task) => {
    const id = uuid();
    setTasks((queued) => [...queued, { id, ...task }]);
    return id;
  }, []);
  const clearQueuedTask = useCallback(
    (id: string) => setTasks((queued) => queued.filter((task) => task.id !== id)),
    [],
  );
  return useMemo(() => ({ addQueuedTask, clearQueuedTask }), [addQueuedTask, clearQueuedTask]);
}
