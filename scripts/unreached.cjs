const { options } = require('../.dependency-cruiser.js');

/** Lists modules of the app that no screen leads to: kept for screens to come, or forgotten. */
module.exports = {
  options,
  forbidden: [
    {
      name: 'reached-by-no-screen',
      severity: 'info',
      from: { path: '^index\\.ts$' },
      to: { path: '^src/', pathNot: '\\.(test|d|web)\\.tsx?$|/test\\w*\\.tsx?$', reachable: false },
    },
  ],
};
