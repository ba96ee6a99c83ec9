import type { Edition } from '../editions';
import { framedPage } from '../http/framedPage';
import { html } from '../http/html';

const wording = {
  signIn: {
    title: 'Welcome back',
    text: 'Sign in to see the photos and files on your box.',
    hint: 'This is the simulator: there is no password, and another address is another person.',
  },
  signUp: {
    title: 'Create your account',
    text: 'One account for your box, your photos and your family.',
    hint: 'This is the simulator: an address it has not seen gets a new account without a box.',
  },
};

interface SignInPage {
  readonly edition: Edition;
  /** What the app asked for; the form sends it along. */
  readonly request: URLSearchParams;
  readonly email: string;
  readonly problem?: string;
}

export function signInPage({ edition, request, email, problem }: SignInPage): string {
  const { title, text, hint } = request.get('screen_hint') === 'signup' ? wording.signUp : wording.signIn;
  const passedOn = [...request].filter(([name]) => name !== 'email');
  const content = html`<p>${text}</p>
  <form method="post" action="authorize">
    ${passedOn.map(([name, value]) => html`<input type="hidden" name="${name}" value="${value}">`)}
    <label for="email">E-mail</label>
    <input id="email" name="email" type="email" value="${email}" autocomplete="username" autofocus required>
    ${problem && html`<p class="problem" role="alert">${problem}</p>`}
    <button>Continue</button>
  </form>
  <p class="hint">${hint}</p>`;
  return framedPage({ edition, title, content });
}
