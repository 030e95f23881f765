export { Colors } from './Colors';
export { font } from './Fonts';
