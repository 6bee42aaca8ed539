/** Long work in named stages. */
export interface Stage {
  /** What is being made. */
  name: string;
  /** Its share of the whole. */
  weight: number;
  /** Its pieces, which tell how much is done. */
  steps(): Iterable<number>;
}

/** Does them one after the other and notes what each took, without the frames between: `tools/bench-boot.mjs` prints it. */
export function* inStages(stages: readonly Stage[]): Generator<{ stage: string; share: number }> {
  const all = stages.reduce((sum, { weight }) => sum + weight, 0);
  let before = 0;
  for (const { name: stage, weight, steps } of stages) {
    let duration = 0;
    let begun = performance.now();
    for (const done of steps()) {
      duration += performance.now() - begun;
      yield { stage, share: (before + weight * done) / all };
      begun = performance.now();
    }
    duration += performance.now() - begun;
    performance.measure(`start: ${stage}`, { start: 0, duration });
    before += weight;
  }
}
