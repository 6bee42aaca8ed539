/*
 * Makes maps in bulk and reports one text line for each template, size and player count it tries.
 * Each line holds the share of successes, the mean tries and time, and the three commonest reasons
 * from the logs. Only the first and last player counts that playersFor gives are tried, and the
 * seed fixes levels and water as well.
 */
import { make, playersFor, startDays, TEMPLATES } from './make.ts';
import { SIDES } from './templates.ts';

// Many maps of all kinds: how long they take, and why some fail.
export function survey(seeds: number): string {
  const lines: string[] = [];
  for (const template of Object.keys(TEMPLATES))
    for (const w of SIDES)
      for (const n of playersFor(template, w).filter((_, at, all) => at === 0 || at === all.length - 1)) {
        let [ok, tries, ms] = [0, 0, 0];
        const why = new Map<string, number>();
        let days: number[] = [];
        for (let seed = 1; seed <= seeds; seed++) {
          const begun = performance.now();
          // Levels and water both hang on seed % 3, so two levels go only with 'none': seed 3
          // gives 2 and 'none', seed 4 gives 1 and 'few'.
          const levels = seed % 3 === 0 ? 2 : 1;
          const made = make({
            seed: seed * 1000,
            template,
            w,
            levels,
            water: (['none', 'few', 'many'] as const)[seed % 3]!,
            seats: Array.from({ length: n }, () => ({ faction: 'random' })),
          });
          ms += performance.now() - begun;
          tries += made.tries;
          if (made.doc) {
            ok++;
            // Each success overwrites this, so the line shows the start days of the last map made,
            // not a mean.
            days = startDays(made.doc, made.meta!);
          }
          for (const entry of made.log) why.set(entry.why, (why.get(entry.why) ?? 0) + 1);
        }
        lines.push(
          `${template} ${w} ${n}: ${ok}/${seeds}, tries ${(tries / seeds).toFixed(1)}, ${Math.round(ms / seeds)} ms, days ${days.map((d) => d.toFixed(1)).join(' ')} ${[
            ...why,
          ]
            .sort((a, b) => b[1] - a[1])
            .slice(0, 3)
            .map(([text, count]) => `${text} ×${count}`)
            .join('; ')}`,
        );
      }
  return lines.join('\n');
}
