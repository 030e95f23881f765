import { inBackground } from '@/analytics/client/allInBackground';
import { Crashlytics } from '@/platform/sdk/crashlytics';
import { EventEmitter } from '@/utils/EventEmitter';

export const clearUserIdentifier = () => inBackground(() => Crashlytics.setUserId(''));

export const EventTrigger = {
  trigger: ({ name, params }: { name: string; params: readonly unknown[] }) => EventEmitter.emit(name, ...params),
};
