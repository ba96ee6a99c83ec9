/*
 * Tells callers whether a forked saga is still under way.
 */
import type { Task } from 'redux-saga';

/**
 * No task, null or undefined, counts as not running.
 */
export const isTaskRunning = (task?: Task | null): boolean => task?.isRunning() ?? false;
