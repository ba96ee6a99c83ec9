import { buildConfig } from '@/config/build';
import { device } from '@/platform/device';
import { randomBytes } from '@/platform/random';
import { store } from '@/store/access';
import { action } from '@/store/actions/action';
import { getLanguage, getLanguageIso } from '@/store/selectors';
import { NETWORK } from '@/store/types/app/connection';

const GROUPS = [4, 2, 2, 2, 6];

/** A random id of the form 8-4-4-4-12, in lower-case hexadecimal. */
export function generateCorrelationId(): string {
  const digits = Array.from(randomBytes(16), (byte) => byte.toString(16).padStart(2, '0'));
  return GROUPS.map((length) => digits.splice(0, length).join('')).join('-');
}

interface LoggedOptions {
  readonly operation?: string;
  readonly headers?: Readonly<Record<string, string>>;
}

interface Result {
  readonly err?: boolean;
  readonly body?: unknown;
  readonly status?: number;
}

function addCorrelationIdAndAcceptLang<Options extends LoggedOptions>(options: Options): Options {
  const isIos = device.os === 'ios';
  const iso = getLanguageIso(store.getState()) || 'en-US';
  const code = getLanguage(store.getState()) || 'en';
  const headers = {
    ...options.headers,
    'X-Correlation-ID': `${isIos ? 'mi' : 'ma'}_${buildConfig.PROJECT_TYPE}:${generateCorrelationId()}`,
    'If-None-Match': 'false',
    'Accept-Language': `${isIos && iso === 'zh-Hans-US' ? 'zh-CN' : iso},${code === 'tw' ? 'zh' : code};q=0.8`,
  };
  return { ...options, headers };
}

/** That these get no reply is no reason to check the address of the box. */
const MAY_GO_UNANSWERED = ['pingDeviceUrlType', 'getUserDevices', 'saveToCameraRoll', 'localPingDevice'];

/** Opens the log record of a request. The request is made with `sumoOptions`, and `endSumo` is told how it ended. */
export const startSumo = <Options extends LoggedOptions>(
  _url: string | { uri: string },
  options: Options,
  _file?: object,
) => ({
  sumoOptions: addCorrelationIdAndAcceptLang(options),
  endSumo({ err = false, body, status }: Result) {
    if (status || MAY_GO_UNANSWERED.includes(options.operation ?? '')) return;
    store.dispatch(
      action(NETWORK.REQUEST_GOT_TIMEDOUT, undefined, { body, options: { operation: options.operation }, status, err }),
    );
  },
});
