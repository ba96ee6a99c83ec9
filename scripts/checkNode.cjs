// Loaded before every command, so it must be understood by any Node.js, however old.
const { engines } = require('../package.json');

const needed = engines.node.replace('>=', '');
const numbers = (version) => version.split('.').map(Number);

function isOlder(version, than) {
  const [a, b] = [numbers(version), numbers(than)];
  const differing = a.findIndex((number, i) => number !== b[i]);
  return differing >= 0 && a[differing] < b[differing];
}

if (isOlder(process.versions.node, needed)) {
  console.error(`This needs Node.js ${needed} or later; here it is ${process.versions.node}.`);
  process.exit(2);
}
