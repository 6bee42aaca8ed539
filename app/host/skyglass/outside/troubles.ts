const reasons: readonly [code: RegExp, text: string][] = [
  [/^(ENOTFOUND|EAI_)/, 'Узла с таким именем нет, или справочная имён не отвечает'],
  [/^ECONNREFUSED/, 'Узел отказал в соединении'],
  [/^(ETIMEDOUT|TimeoutError|UND_ERR_.*TIMEOUT)/, 'Узел не ответил вовремя'],
  [/^(ENETUNREACH|EHOSTUNREACH|ENETDOWN)/, 'До узла нет дороги: проверьте соединение с Интернетом'],
  [/CERT|SSL|TLS|SELF_SIGNED|UNABLE_TO/, 'Узел не смог доказать, что он настоящий'],
  [/^HPE_/, 'Узел ответил неразборчиво'],
  [/^(ECONNRESET|EPIPE)/, 'Соединение прервалось'],
];

/** A failure of the network in the words of the user; what is explained already stays as it is. */
export function explain(error: unknown): Error {
  const { code, name, message } = error as NodeJS.ErrnoException & { errors?: NodeJS.ErrnoException[] };
  const sign = code ?? (error as { errors?: NodeJS.ErrnoException[] }).errors?.[0]?.code ?? name;
  const known = reasons.find(([pattern]) => pattern.test(String(sign)));
  return known ? new Error(known[1], { cause: error }) : new Error(message || name, { cause: error });
}
