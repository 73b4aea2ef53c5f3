/** The OpenPGP library's script as a text, for a page in a web view. The bundler makes it so. */
declare module '*/openpgp/dist/openpgp.min.js' {
  const script: string;
  export default script;
}
