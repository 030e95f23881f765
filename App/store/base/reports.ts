import { Crashlytics } from '@/platform/sdk/crashlytics';
import { recorder } from '@/platform/recorder';
import { EventEmitter } from '@/utils/EventEmitter';

export const clearUserIdentifier = () => Crashlytics.setUserId('');

/** Tells the push service who is logged in now. */
export const configureAndroid = () => recorder.record('push', 'configureAndroid');

export const EventTrigger = {
  trigger: ({ name, params }: { name: string; params: readonly unknown[] }) => EventEmitter.emit(name, ...params),
};
