/**
 * Hides a text field that covers a visible copy of its text. On phones, a fully transparent field would get no touches,
 * screen reader focus or autofilled codes. In Safari, it could stay behind the keyboard, and nothing could be pasted.
 */
export const hiddenInputStyle = { opacity: 0.02, color: 'transparent' };
