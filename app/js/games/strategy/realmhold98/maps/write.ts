/*
 * Yields the id and file text of each drawable title, then of each mission, drawing a map only
 * when the next pair is asked for.
 */
import * as MapFile from '../rules/map-file.ts';
import { drawMission, MISSIONS } from './missions.ts';
import { DRAWS } from './scenarios.ts';
import { TITLES } from './titles.ts';

/** Every map that lies in a file, as its text. */
export function* texts(only?: string): Generator<[id: string, text: string]> {
  for (const { id, name, about } of TITLES) {
    const draw = DRAWS[id];
    if (draw && (!only || only === id)) yield [id, MapFile.write(draw({ name, about }))];
  }
  for (const id of MISSIONS) if (!only || only === id) yield [id, MapFile.write(drawMission(id))];
}
