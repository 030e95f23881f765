/**
 * Navigates after waiting in the three ways that `answers(late)` must report: after `await`, in
 * `then`, and in a store action's callback.
 */
declare const navigation: { goBack(): void; isFocused(): boolean };
declare const save: () => Promise<void>;
declare const CartActions: { save(onSuccess: () => void): void };

export async function hurry() {
  await save();
  navigation.goBack();
}

export const hurryToo = () => save().then(() => navigation.goBack());

export const hurryInTheStore = () => CartActions.save(() => navigation.goBack());

/**
 * Must not be reported: the first call comes before the wait, and `isFocused` is asked before the
 * second.
 */
export async function look() {
  navigation.goBack();
  await save();
  if (navigation.isFocused()) navigation.goBack();
}
