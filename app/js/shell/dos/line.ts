/** A command between two bars, with the files that it reads from and writes to. */
export interface Stage {
  command: string;
  from?: string;
  to?: string;
  isAppended: boolean;
}

/** Takes `DIR | SORT > LIST.TXT` apart. Signs within quotation marks are text. */
export function stagesOf(line: string): Stage[] {
  const stages: Stage[] = [{ command: '', isAppended: false }];
  let sign = '';
  for (const part of line.match(/"[^"]*"?|>>|[|<>]|[^"|<>]+/g) ?? []) {
    const stage = stages.at(-1)!;
    if (part === '|') {
      stages.push({ command: '', isAppended: false });
      sign = '';
    } else if (/^[<>]/.test(part)) {
      sign = part;
      stage[sign === '<' ? 'from' : 'to'] = '';
      if (sign === '>>') stage.isAppended = true;
    } else if (sign && part.trim()) {
      const [, target = '', rest = ''] = /^\s*("[^"]*"?|\S+)(.*)$/s.exec(part) ?? [];
      stage[sign === '<' ? 'from' : 'to'] = target.replaceAll('"', '');
      stage.command += rest;
      sign = '';
    } else if (!sign) stage.command += part;
  }
  return stages;
}

/** Words between blanks or within quotes; `/W`, `/O:N` and `/S/B` are switches, without strokes and colons. */
export function parse(line: string): { words: string[]; switches: Set<string> } {
  const parts = line.match(/(?:"[^"]*"?|[^\s"])+/g) ?? [];
  const isSwitch = (part: string) => /^(\/[\w?][\w:-]*)+$/.test(part);
  const switches = parts.filter(isSwitch).flatMap((part) => part.split('/').filter(Boolean));
  return {
    words: parts.filter((part) => !isSwitch(part)).map((part) => part.replaceAll('"', '')),
    switches: new Set(switches.map((each) => each.toUpperCase().replaceAll(':', ''))),
  };
}

/** Puts in what `%PATH%` and its like stand for; an unknown name stays as it was typed. */
export const withVariables = (line: string, variables: ReadonlyMap<string, string>): string =>
  line.replace(/%([^%\s]+)%/g, (all, name: string) => variables.get(name.toUpperCase()) ?? all);
