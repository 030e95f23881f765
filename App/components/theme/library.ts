/** What the component library looks like where it differs from the app. It stands apart, so that only its users load it. */
export const library = {
  /** Buttons, chosen things, and the star of a field that has to be filled in. */
  brand: '#9D0229',
  field: { edge: '#E1E1E1', focused: '#BCA662', wrong: '#EA3D2F', wrongGround: 'rgba(234, 61, 47, 0.05)' },
  line: '#ECEAE6',
  tagEdge: '#A4A4A4',
  toast: { success: '#2FA84F', failure: '#EA3D2F', warning: '#F3A72E', information: '#7B7B7B' },
  /** Of a field for a code. */
  code: { edge: 'grey', focused: '#1192F6', digit: '#222', cover: 'black' },
  demo: { blue: '#87BBE0', green: '#A9DCD3', violet: '#B4B3DB' },
};
