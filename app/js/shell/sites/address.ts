/** A `%` that begins no code stays as it was written. */
export function decodePart(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text.replace(/(%[0-9a-f]{2})+/gi, (codes) => {
      try {
        return decodeURIComponent(codes);
      } catch {
        return codes;
      }
    });
  }
}

export interface Route {
  host: string;
  /** Lower case, without slashes at its end; the front page is `/`. */
  path: string;
  parameters: Record<string, string>;
  /** Without its `#`. */
  fragment: string;
}

interface RouteRules {
  /** Whether `+` in the query is a blank. Left out, it is. */
  plusIsBlank?: boolean;
  /** What a parameter without `=` holds. Left out, nothing. */
  bare?: string;
  /** Letters of the path keep their case. */
  keepsCase?: boolean;
}

/** Reads `http://www.knowlary.arts/wiki/main?tab=talk`; anything at all is an address, and most give the front page. */
export function readAddress(address: string, rules: RouteRules = {}): Route {
  const { plusIsBlank = true, bare = '', keepsCase = false } = rules;
  const [, host = '', rest = ''] = /^(?:[a-z]+:\/\/)?([^/?#]*)(.*)$/is.exec(address.trim()) ?? [];
  const [beforeFragment = '', ...fragments] = rest.split('#');
  const [rawPath = '', ...queries] = beforeFragment.split('?');
  const path = decodePart(rawPath).replace(/\/+$/, '') || '/';
  const parameters: Record<string, string> = Object.create(null);
  for (const pair of queries.join('?').split('&').filter(Boolean)) {
    const [name = '', ...values] = (plusIsBlank ? pair.replaceAll('+', ' ') : pair).split('=');
    parameters[decodePart(name)] = values.length > 0 ? decodePart(values.join('=')) : bare;
  }
  return {
    host: host.toLowerCase(),
    path: keepsCase ? path : path.toLowerCase(),
    parameters,
    fragment: decodePart(fragments.join('#')),
  };
}
