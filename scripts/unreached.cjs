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
      from: { path: '^index\\.ts$' },
      to: { path: '^src/', pathNot: '\\.(test|d|web)\\.tsx?$|/(test\\w*|routes)\\.tsx?$', reachable: false },
    },
  ],
};
