// The arithmetic of the password proof is chosen by this name, and the other one is thirty times slower in tests.
Object.defineProperty(globalThis.navigator, 'appName', { value: 'Netscape', configurable: true });
