const reasons: readonly [code: RegExp, text: string][] = [
  [/^(ENOTFOUND|EAI_)/, 'Узла с таким именем нет, или справочная имён не отвечает'],
  [/^ECONNREFUSED/, 'Узел отказал в соединении'],
  [/^(ETIMEDOUT|TimeoutError|UND_ERR_.*TIMEOUT)/, 'Узел не ответил вовремя'],
  [/^(ENETUNREACH|EHOSTUNREACH|ENETDOWN)/, 'До узла нет дороги: проверьте соединение с Интернетом'],
  [/CERT|SSL|TLS|SELF_SIGNED|UNABLE_TO/, 'Узел не смог доказать, что он настоящий'],
  [/^HPE_/, 'Узел ответил неразборчиво'],
  [/^(ECONNRESET|EPIPE)/, 'Соединение прервалось'],
];

interface Trouble {
  readonly code?: unknown;
  readonly name?: string;
  readonly message?: string;
  readonly cause?: Trouble;
  /** One for each address that was tried. */
  readonly errors?: readonly Trouble[];
}

/** A failure of the network in the words of the user; what was said to him in the first place stays as it is. */
export function explain(error: unknown): string {
  const { code, name, message, cause, errors } = Object(error) as Trouble;
  const signs = [code, name, cause?.code, cause?.name, errors?.[0]?.code].map(String);
  const known = reasons.find(([pattern]) => signs.some((sign) => pattern.test(sign)));
  return known?.[1] ?? (message || String(error));
}
