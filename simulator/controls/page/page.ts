import { Html, html } from '../../http/html';
import type { World } from '../../world/world';
import type { Control, Field } from '../control';
import { subjects, table } from '../table';
import { overview } from './overview';

const style = (accent: string) => `
  :root { color-scheme: light dark; --accent: ${accent}; --ink: #16202c; --quiet: #566170; --ground: #f2f5f8; --card: #fff; --line: #d9e0e7; --good: #1a9a55; --problem: #b42318 }
  @media (prefers-color-scheme: dark) { :root { --ink: #eef2f6; --quiet: #a5b0bd; --ground: #0f161e; --card: #18212c; --line: #313d4b; --good: #4ade80; --problem: #ff9c8f } }
  * { box-sizing: border-box; margin: 0 }
  body { max-width: 1080px; margin: auto; padding: 24px 16px 64px; color: var(--ink); background: var(--ground); font: 15px/1.45 system-ui, sans-serif }
  header, li { display: flex; align-items: center; justify-content: space-between; gap: 12px }
  main { display: grid; grid-template-columns: repeat(auto-fit, minmax(min(360px, 100%), 1fr)); gap: 0 32px }
  main > * { min-width: 0 }
  h1 { font-size: 24px; letter-spacing: -.02em }
  h2 { margin: 28px 4px 8px; font-size: 12px; letter-spacing: .06em; text-transform: uppercase; color: var(--quiet) }
  h3 { font-size: 17px }
  h3::before { content: ""; display: inline-block; width: 10px; height: 10px; margin-right: 8px; border-radius: 50%; background: var(--good) }
  .off h3::before { background: var(--line) }
  p, small, pre { color: var(--quiet); font-size: 13px }
  a { color: inherit; white-space: nowrap }
  ul { padding: 0 }
  li { min-height: 32px; overflow-wrap: anywhere }
  li small { margin-left: 4px }
  pre, output { font: 12px/1.5 ui-monospace, monospace; white-space: pre-wrap; overflow-wrap: anywhere; max-height: 240px; overflow: auto }
  article, .controls { margin-bottom: 12px; background: var(--card); border: 1px solid var(--line); border-radius: 14px }
  article { padding: 14px 16px }
  .switches { display: flex; flex-wrap: wrap; gap: 6px; margin: 12px 0 }
  button { padding: 6px 12px; font: inherit; font-size: 13px; font-weight: 600; color: inherit; background: none; border: 1px solid var(--line); border-radius: 16px; cursor: pointer; white-space: nowrap }
  button:hover { border-color: var(--quiet) }
  form button, [aria-pressed=true] { color: #fff; background: var(--accent); border-color: var(--accent) }
  details + details { border-top: 1px solid var(--line) }
  summary { padding: 10px 16px; cursor: pointer }
  form { display: grid; grid-template-columns: 1fr 1fr; gap: 10px 12px; padding: 0 16px 16px }
  form p, form footer, output { grid-column: 1 / -1 }
  output:empty { display: none }
  label { display: grid; gap: 3px; font-size: 13px; font-weight: 600; min-width: 0 }
  label small { font-weight: 400 }
  label.flag { display: flex; align-items: center; gap: 8px }
  input:not([type=checkbox]), select { width: 100%; height: 36px; padding: 0 10px; font: 14px system-ui, sans-serif; color: inherit; background: var(--ground); border: 1px solid var(--line); border-radius: 8px }
  .problem { color: var(--problem) }
`;

const SCRIPT = `
  const overview = document.getElementById('overview');
  const notice = document.getElementById('notice');
  let shown;

  async function refresh() {
    const text = await fetch('/simulator/state').then((reply) => reply.text(), () => '');
    notice.textContent = text ? '' : 'The simulator is not answering.';
    if (!text || text === shown) return;
    shown = text;
    const state = JSON.parse(text);
    const focused = [...overview.querySelectorAll('button')].indexOf(document.activeElement);
    overview.innerHTML = state.overview;
    overview.querySelectorAll('button')[focused]?.focus();
    for (const select of document.querySelectorAll('select')) {
      const chosen = select.value;
      const choices = state.choices[select.form.dataset.control][select.name];
      select.replaceChildren(...choices.map(([value, label]) => new Option(label, value, false, value === chosen)));
    }
  }

  async function work(name, input) {
    const reply = await fetch('/simulator/controls/' + name, { method: 'POST', body: input });
    const { result, message } = await reply.json();
    if (!reply.ok) throw new Error(message);
    await refresh();
    return result;
  }

  const readers = { count: Number, json: JSON.parse };
  const inputOf = (form) => Object.fromEntries([...form.querySelectorAll('[data-kind]')]
    .filter(({ value }) => value !== '')
    .map(({ name, value, checked, dataset: { kind } }) => [name, kind === 'flag' ? checked : (readers[kind] ?? String)(value)]));

  document.addEventListener('submit', async (event) => {
    event.preventDefault();
    const form = event.target;
    const output = form.querySelector('output');
    try {
      const result = (await work(form.dataset.control, JSON.stringify(inputOf(form)))) ?? 'Done.';
      output.className = '';
      output.value = typeof result === 'string' ? result : JSON.stringify(result, null, 2);
    } catch (error) {
      output.className = 'problem';
      output.value = error.message;
    }
  });

  overview.addEventListener('click', ({ target: { dataset } }) => {
    if (dataset.control) work(dataset.control, dataset.input).catch((error) => (notice.textContent = error.message));
  });

  refresh();
  setInterval(() => document.hidden || refresh(), 1500);
`;

function input([name, { label, kind, isOptional, isSet }]: [string, Field]) {
  const own = html`name="${name}" data-kind="${kind}"`;
  if (kind === 'flag')
    return html`<label class="flag"><input type="checkbox" ${own} ${isSet && 'checked'}>${label}</label>`;
  const note = [kind === 'json' && 'JSON', isOptional && 'optional'].filter(Boolean).join(', ');
  const entry =
    kind === 'choice'
      ? html`<select ${own}></select>`
      : html`<input ${own} ${kind === 'count' && html`type="number" min="0"`} ${!isOptional && 'required'}>`;
  return html`<label><span>${label} <small>${note}</small></span>${entry}</label>`;
}

const form = ([name, { title, about, fields }]: [string, Control]) => html`<details>
  <summary>${title}</summary>
  <form data-control="${name}" aria-label="${title}">
    ${about && html`<p>${about}</p>`}
    ${Object.entries(fields).map(input)}
    <footer><button>${title}</button></footer>
    <output></output>
  </form>
</details>`;

const subject = ([heading, rows]: [string, Record<string, Control>]) =>
  html`<h2>${heading}</h2><div class="controls">${Object.entries(rows).map(form)}</div>`;

/** A form for every control of the table, beside the overview. */
export const controlPage = ({ edition }: World): string =>
  html`<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>Simulator · ${edition.productName}</title>
<style>${new Html(style(edition.accent))}</style>
<header><h1>Simulator</h1><nav><a href="/simulator/tv" target="_blank">Open the TV</a> · <a href="/" target="_blank">Open the app</a></nav></header>
<p id="notice" class="problem" role="alert"></p>
<main>
  <section id="overview" aria-label="What exists"></section>
  <section aria-label="Controls">${Object.entries(subjects).map(subject)}</section>
</main>
<script>${new Html(SCRIPT)}</script>
</html>`.text;

const choicesOf = (world: World, { fields }: Control) =>
  Object.fromEntries(
    Object.entries(fields).map(([name, { choices, isOptional }]) => [
      name,
      choices && [...(isOptional ? [['', '']] : []), ...choices(world)],
    ]),
  );

/** What changes on the page while it is open. */
export const pageState = (world: World) => ({
  overview: overview(world).text,
  choices: Object.fromEntries([...table].map(([name, row]) => [name, choicesOf(world, row)])),
});
