/**
 * The component library's own colours, where they differ from the app's. In a separate file, so that only its users
 * load it.
 */
export const library = {
  /** Buttons, selected items, and the asterisk of required fields. */
  brand: '#9D0229',
  field: { edge: '#E1E1E1', focused: '#BCA662', wrong: '#EA3D2F', wrongGround: 'rgba(234, 61, 47, 0.05)' },
  line: '#ECEAE6',
  tagEdge: '#A4A4A4',
  toast: { success: '#2FA84F', failure: '#EA3D2F', warning: '#F3A72E', information: '#7B7B7B' },
  /** Verification code fields. */
  code: { edge: 'grey', focused: '#1192F6', digit: '#222', cover: 'black' },
  demo: { blue: '#87BBE0', green: '#A9DCD3', violet: '#B4B3DB' },
};
