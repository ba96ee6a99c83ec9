import { statSync } from 'node:fs';
import { resolve } from 'node:path';
import { parseArgs } from 'node:util';
import { fail } from './command.mjs';

const wholeNumber = (most) => ({
  sign: 'N',
  wanted: `a whole number up to ${most}`,
  accepts: (text) => /^\d+$/.test(text) && Number(text) <= most,
  read: Number,
});

// npm runs its commands in the project's folder; a relative path is meant from where the person stands.
const path = (text) => resolve(process.env.INIT_CWD ?? '.', text);

/** Nothing for a path that leads nowhere, such as an empty one, one through a file, or a link to itself. */
function find(text) {
  try {
    return text ? statSync(path(text)) : undefined;
  } catch {
    return undefined;
  }
}

export const oneOf = (...words) => ({
  sign: words.join('|'),
  wanted: `${words.slice(0, -1).join(', ')} or ${words.at(-1)}`,
  accepts: (text) => words.includes(text),
  read: String,
});
export const edition = oneOf('ulo', 'crh', 'pvo');
export const port = wholeNumber(65_535);
export const count = wholeNumber(1_000_000);
export const folder = {
  sign: 'DIR',
  wanted: 'a folder that exists',
  accepts: (text) => find(text)?.isDirectory(),
  read: path,
};
export const file = { sign: 'FILE', wanted: 'a file that exists', accepts: (text) => find(text)?.isFile(), read: path };

/**
 * Reads a command's options from a table of `name: { help, type, default }`; an option without a type is a switch.
 * One may be `isBare`: it has to be given, and without its name.
 * Tells them on `--help`, and ends the command with one line when they make no sense.
 */
export function readOptions(command, summary, table) {
  const given = parse(command, table);
  if (given.help) {
    console.log(help(command, summary, table));
    process.exit(0);
  }
  return Object.fromEntries(Object.entries(table).map(([name, option]) => [name, valueOf(name, option, given[name])]));
}

function parse(command, table) {
  const bare = Object.keys(table).find((name) => table[name].isBare);
  const named = Object.entries(table).filter(([name]) => name !== bare);
  const options = Object.fromEntries(named.map(([name, { type }]) => [name, { type: type ? 'string' : 'boolean' }]));
  try {
    const { values, positionals } = parseArgs({
      options: { ...options, help: { type: 'boolean' } },
      allowPositionals: !!bare,
    });
    return bare ? { ...values, [bare]: positionals.join(' ') } : values;
  } catch (error) {
    const [reason] = error.message.split(/\.\s/);
    return fail(`${reason}. What there is: ${command} -- --help`);
  }
}

function valueOf(name, { type, isBare, default: preset }, text) {
  if (text === undefined || !type) return text ?? preset;
  if (type.accepts(text)) return type.read(text);
  return fail(`${isBare ? 'Name' : `--${name} takes`} ${type.wanted}${isBare && !text ? '' : `, not "${text}"`}.`);
}

function help(command, summary, table) {
  const rows = Object.entries(table).map(([name, option]) => {
    const usage = `${option.isBare ? '' : `--${name} `}${option.type?.sign ?? ''}`.padEnd(24);
    return `  ${usage}${option.help}${option.default === undefined ? '' : ` (${option.default})`}`;
  });
  return [summary, '', `${command} -- [options]`, ...rows].join('\n');
}
