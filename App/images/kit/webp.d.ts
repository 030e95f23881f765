declare module '*.webp' {
  const source: number;
  export default source;
}
