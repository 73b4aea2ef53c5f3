const { options } = require('../.dependency-cruiser.js');

/**
 * Lists modules of the app that no screen leads to: kept for screens to come, or forgotten. Files of routes are left out:
 * most only declare types, which nobody has to import.
 */
module.exports = {
  options,
  forbidden: [
    {
      name: 'reached-by-no-screen',
      severity: 'info',
      // From `index.ts`, imports lead to the phones' variants of modules, never to the browser's.
      from: { path: '^index\\.ts$|\\.web\\.tsx?$' },
      to: { path: '^src/', pathNot: '\\.(test|d|web)\\.tsx?$|/(test\\w*|routes)\\.tsx?$', reachable: false },
    },
  ],
};
