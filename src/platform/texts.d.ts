/** The bundler brings the library's script as a text, for a page in a web view. */
declare module '*/openpgp/dist/openpgp.min.js' {
  const script: string;
  export default script;
}
