/** Imports go one way: app, features, ui, core, lib. platform stands beside them and imports none. */
const atRunTime = { dependencyTypesNot: ['type-only', 'dynamic-import'] };

/**
 * Position is the rule here: a layer may import what stands after it, not what stands before it.
 * `slice(1)` skips app, which needs no rule, so index 0 is features and `slice(0, index + 1)`
 * gives it ['app']; core, at index 2, gets app, features and ui. A new layer has to be put in at
 * its own height. The list as a whole also bounds platform.
 */
const layers = ['app', 'features', 'ui', 'core', 'lib'];
/**
 * For core this forbids paths that match `^src/(app|features|ui)/`. The names go into the patterns
 * as they are, and the closing slash keeps a folder whose name merely starts alike from matching.
 */
const mayNotImport = (layer, others, comment) => ({
  name: `${layer}-stays-below`,
  severity: 'error',
  comment,
  from: { path: `^src/${layer}/` },
  to: { path: `^src/(${others.join('|')})/` },
});

// With `tsPreCompilationDeps`, type-only imports count too, so even a type can't be taken from a
// higher layer. no-cycles is milder: through `atRunTime` it reports a cycle only if none of its
// steps is type-only or dynamic. In features-meet-at-their-index, `$1` is the folder caught by the
// `from` pattern: a file of bots may import anything in bots, but of wallet only index.ts,
// routes.ts or testIds.ts.
module.exports = {
  forbidden: [
    ...layers
      .slice(1)
      .map((layer, index) =>
        mayNotImport(layer, layers.slice(0, index + 1), 'A lower layer offers a set... function that app fills in.'),
      ),
    mayNotImport('platform', layers, 'platform holds small layers over the phone and outside services.'),
    {
      name: 'lib-reaches-the-phone-through-its-dependency-object',
      severity: 'error',
      from: { path: '^src/lib/' },
      to: { path: '^src/platform/|^node_modules/(react-native|expo|@react-native|@react-navigation)' },
    },
    {
      name: 'features-meet-at-their-index',
      severity: 'error',
      comment: 'A feature uses another one through its index.ts or its route and test id constants.',
      from: { path: '^src/features/([^/]+)/' },
      to: {
        path: '^src/features/',
        pathNot: ['^src/features/$1/', '^src/features/[^/]+/(index|routes|testIds)\\.ts$'],
      },
    },
    {
      name: 'prices-rest-with-their-page',
      severity: 'error',
      comment:
        'core/market/tickerHooks rests while the page lies below another one; this has to be told with isActive.',
      from: { path: '^src/features/', pathNot: '/(LiquidationTip|StakingSection)\\.tsx$' },
      to: { path: '^src/lib/quotation/tickerHooks\\.ts$' },
    },
    {
      name: 'wire-words-are-leaves',
      severity: 'error',
      comment: 'The sandbox exchange reads them too.',
      from: { path: '^src/lib/.*/wire[^/]*\\.ts$' },
      to: { pathNot: '^src/lib/.*/wire[^/]*\\.ts$' },
    },
    {
      name: 'sandbox-checks-the-client',
      severity: 'error',
      comment: 'It is written from what the services do, not from the client: it shares wire words and decimals only.',
      from: { path: '^sandbox/' },
      to: { path: '^src/', pathNot: '^src/lib/(.*/wire[^/]*|common/(SafeDecimal|durations))\\.ts$' },
    },
    {
      name: 'app-and-sandbox-meet-in-tests',
      severity: 'error',
      comment: "Tests that run the app's own code against the sandbox exchange stand in tests/.",
      from: { path: '^(src|index)' },
      to: { path: '^sandbox/' },
    },
    {
      name: 'browser-tests-use-the-screen',
      severity: 'error',
      from: { path: '^e2e/' },
      to: { path: '^src/', pathNot: '(testIds|/wire[^/]*|common/durations)\\.ts$' },
    },
    { name: 'no-cycles', severity: 'error', from: {}, to: { circular: true, viaOnly: atRunTime } },
    { name: 'imports-resolve', severity: 'error', from: {}, to: { couldNotResolve: true } },
  ],
  options: {
    doNotFollow: { path: 'node_modules' },
    tsConfig: { fileName: 'tsconfig.json' },
    tsPreCompilationDeps: true,
    enhancedResolveOptions: {
      exportsFields: ['exports'],
      conditionNames: ['import', 'require', 'react-native', 'default'],
      extensions: ['.ts', '.tsx', '.js', '.json'],
    },
  },
};
