declare module '*.mp3' {
  /** An address in browsers, a number on phones. */
  const source: string | number;
  export default source;
}
