export interface NamePattern {
  test(name: string): boolean;
}

/**
 * `*` stands for any signs, `?` for one. Only the last star is ever tried anew: a regular expression tries all of them
 * against each other, and some patterns take it minutes.
 */
export function wildcard(pattern: string, { matchCase = false } = {}): NamePattern {
  const signsOf = (text: string) => [...(matchCase ? text : text.toLowerCase())];
  const wanted = signsOf(pattern);
  return {
    test(name) {
      const signs = signsOf(name);
      let [at, next] = [0, 0];
      let star: { at: number; next: number } | undefined;
      while (at < signs.length) {
        if (wanted[next] === '*') star = { at, next: ++next };
        else if (next < wanted.length && (wanted[next] === '?' || wanted[next] === signs[at])) {
          at++;
          next++;
        } else if (star) {
          at = ++star.at;
          next = star.next;
        } else return false;
      }
      return wanted.slice(next).every((sign) => sign === '*');
    },
  };
}
