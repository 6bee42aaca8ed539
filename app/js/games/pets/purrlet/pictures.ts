import { playing } from './pictures/playing.ts';
import { resting } from './pictures/resting.ts';
import { running } from './pictures/running.ts';
import type { Posture } from './posture.ts';

/** Pixels of one colour beside one another. */
export type Run = readonly [character: string, x: number, y: number, width: number];

/** Turns drawn rows into what can be filled: one rectangle for each run of a colour. */
export function compileFrames(pictures: readonly string[]): Run[][] {
  return pictures.map((picture) => {
    const runs: Run[] = [];
    const rows = picture.replace(/^\n|\n$/g, '').split('\n');
    rows.forEach((row, y) => {
      for (const { 0: run, 1: character, index } of row.matchAll(/([^.\s])\1*/g)) {
        runs.push([character!, index, y, run.length]);
      }
    });
    return runs;
  });
}

const drawn: Record<string, readonly string[]> = { ...running, ...resting, ...playing };
const compiled = new Map<string, Run[][]>();

/** The picture of a posture, compiled when it is first seen. */
export function pictureOf({ name, frame }: Posture): readonly Run[] {
  let frames = compiled.get(name);
  if (!frames) {
    frames = compileFrames(drawn[name] ?? []);
    compiled.set(name, frames);
  }
  return frames[frame % frames.length] ?? [];
}
