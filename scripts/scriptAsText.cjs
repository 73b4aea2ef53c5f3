const upstream = require('@expo/metro-config/build/babel-transformer');

/** Scripts that the app holds as texts, to run them in a page inside a web view. */
const AS_TEXT = /openpgp[\\/]dist[\\/]openpgp\.min\.js$/;

module.exports = {
  ...upstream,
  transform: (file) =>
    upstream.transform(
      AS_TEXT.test(file.filename) ? { ...file, src: `export default ${JSON.stringify(file.src)};` } : file,
    ),
};
