const { readFileSync } = require('node:fs');
const { join } = require('node:path');

/** Whether a package's native part has a line. Ours are in `patches`, and a phone does as the source says. */
exports.mockHas = (path, line) =>
  readFileSync(join(__dirname, '../node_modules', path), 'utf8').includes(line.replaceAll("'", '"'));
