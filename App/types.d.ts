/// <reference types="expo/types/metro-require" />

declare module '*.svg' {
  // Metro turns an imported asset into a numeric ID, not a path or text.
  const source: number;
  export default source;
}
declare module '*.woff2' {
  const source: number;
  export default source;
}
declare module '*.png' {
  const source: number;
  export default source;
}
