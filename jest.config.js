// Tests run the test build, with the sandbox's hosts.
process.env.EXPO_PUBLIC_USE_BETA = '1';
process.env.EXPO_PUBLIC_SANDBOX_PORT = '4010';

module.exports = {
  preset: 'jest-expo',
  roots: ['<rootDir>/src', '<rootDir>/sandbox', '<rootDir>/tests'],
  testMatch: ['**/*.test.ts', '**/*.test.tsx'],
  setupFiles: ['<rootDir>/src/testSetup.ts'],
  // These packages ship as ES modules only.
  transformIgnorePatterns: [
    '/node_modules/(?!(react-native|@react-native|react-navigation|@react-navigation|expo|@expo|@shopify|@gorhom|@noble|@formatjs|intl-messageformat|react-intl|react-redux|redux|d3-))',
    '/node_modules/react-native-reanimated/plugin/',
    '/node_modules/@react-native/babel-preset/',
  ],
};
