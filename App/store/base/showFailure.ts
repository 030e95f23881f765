import { Toast } from '@/components/toast/Toast';

/** Says why a request failed, when the server gave a reason. */
export function showFailure(failure: unknown) {
  const { message } = (failure ?? {}) as { message?: string };
  if (message) Toast.show(message, { duration: 5000, position: Toast.positions.CENTER });
}
