import { spawn } from 'node:child_process';

const children = new Set();

process.on('exit', () => {
  for (const child of children) child.kill();
});

/** Starts a program that ends at the latest when this one does. */
export function launch(command, args, { env, ...options }) {
  const child = spawn(command, args, { ...options, env: { ...process.env, ...env } });
  children.add(child);
  return child.on('close', () => children.delete(child));
}
