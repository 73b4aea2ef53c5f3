declare module '*.ttf' {
  /** Address of a font file. Only the browser's build imports fonts. */
  const asset: string;
  export default asset;
}
declare module '*.woff2' {
  const asset: string;
  export default asset;
}
declare module '*.png' {
  const asset: number;
  export default asset;
}
