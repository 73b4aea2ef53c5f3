declare module '*.ttf' {
  /** Only the browser's build imports fonts, and gets their addresses. */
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
