// Browsers bring their own `crypto.getRandomValues`.
export {};
