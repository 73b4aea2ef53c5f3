// Tests run the test build, with the sandbox's hosts.
process.env.EXPO_PUBLIC_USE_BETA = '1';
process.env.EXPO_PUBLIC_SANDBOX_PORT = '4010';

const [babelJest, babelOptions] = require('jest-expo/jest-preset').transform['\\.[jt]sx?$'];

module.exports = {
  preset: 'jest-expo',
  transform: {
    '\\.[jt]sx?$': [babelJest, { ...babelOptions, plugins: [require.resolve('./scripts/importWithRequire.cjs')] }],
  },
  roots: ['<rootDir>/src', '<rootDir>/sandbox', '<rootDir>/tests'],
  testMatch: ['**/*.test.ts', '**/*.test.tsx'],
  // Generous, for machines that do other work too: a test that passes never takes that long.
  testTimeout: 180_000,
  // A worker has a gigabyte to free when it ends, which takes longer than Jest waits before it speaks of a leak.
  workerGracefulExitTimeout: 30_000,
  testEnvironment: '<rootDir>/scripts/testEnvironment.cjs',
  setupFiles: ['react-native-gesture-handler/jestSetup', '<rootDir>/src/testSetup.ts'],
  // These packages ship as ES modules only.
  transformIgnorePatterns: [
    '/node_modules/(?!(react-native|frames-react-native|@react-native|react-navigation|@react-navigation|expo|@expo|@noble|@scure|@formatjs|intl-messageformat|react-intl|react-redux|redux))',
    '/node_modules/@react-native/babel-preset/',
  ],
};
