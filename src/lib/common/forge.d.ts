// The package's types describe its whole, its modules are loaded one by one to keep the app small.
declare module 'node-forge/lib/asn1' {
  import { asn1 } from 'node-forge';
  export default asn1;
}
declare module 'node-forge/lib/pem' {
  import { pem } from 'node-forge';
  export default pem;
}
declare module 'node-forge/lib/rsa' {
  import { pki } from 'node-forge';

  const rsa: { publicKeyFromAsn1(key: unknown): pki.rsa.PublicKey };
  export default rsa;
}
