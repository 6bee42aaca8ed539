import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { Machine } from './machine.ts';
import { drawSilently } from './silent-screen.ts';

interface Film {
  duration: number;
  create(renderer: object): { warm?(): unknown; render(seconds: number): { polys: number } };
}
interface Entry {
  id: string;
  title: string;
  duration: number;
  sound?: string;
  /** Of a clip. */
  locations?: readonly { name: string; at: number }[];
  /** Of a video. */
  channel?: string;
  comments?: readonly unknown[];
  chapters?: readonly (readonly [number, string])[];
  load(): Promise<Film | { film: Film }>;
}
interface Shell {
  drawn(): { draws: number; print: number };
  appVoyant: { open(address: string): unknown };
  P3D: { Renderer: new (canvas: HTMLCanvasElement) => object };
  poligonSite: { clips(): readonly Entry[] };
  zevvoSite: {
    videos: readonly Entry[];
    channels: Record<string, object>;
    avatar(channel: object): string;
    banner(channel: object): string;
  };
}

const machine = new Machine();
beforeAll(() => machine.start());
afterAll(() => machine.stop());

/** What is wrong with the films at these places of the list. */
const watch = async ([first, step]: readonly [number, number]): Promise<string[]> => {
  const { P3D, poligonSite, zevvoSite, drawn } = window as unknown as Shell;
  const problems: string[] = [];
  const isThere = async (address: string) => (await fetch(address, { method: 'HEAD' })).ok;

  async function readEntry({ id, sound, channel, comments, duration, chapters, locations }: Entry): Promise<string[]> {
    const owner = channel === undefined ? undefined : zevvoSite.channels[channel];
    const files = [
      ...(sound ? [channel ? `content/Zevvo/${sound}` : sound] : []),
      ...[1, 2, 3].map((still) =>
        channel ? `content/Zevvo/thumbs/${id}-${still}.png` : `content/poligon/${id}-${still}.jpg`,
      ),
      ...(owner ? [zevvoSite.avatar(owner), zevvoSite.banner(owner)] : []),
    ];
    const missing = await Promise.all(files.map(async (file) => ((await isThere(file)) ? [] : [`${file} is missing`])));
    const moments = chapters?.map(([at]) => at) ?? locations?.map(({ at }) => at) ?? [];
    const isInOrder = moments.every((at, index) => at < duration && at >= (moments[index - 1] ?? 0));
    return [
      ...missing.flat(),
      ...(isInOrder ? [] : ['its chapters or places are not in order']),
      ...(channel && !owner ? [`nobody has the channel ${channel}`] : []),
      ...(comments?.length === 0 ? ['nobody has commented on it'] : []),
    ];
  }

  function play(film: Film, { duration }: Entry): string[] {
    const scene = film.create(new P3D.Renderer(document.createElement('canvas')));
    const steps = scene.warm?.() as Iterator<unknown> | undefined;
    while (steps?.next && !steps.next().done);
    const shares = [0.05, 0.35, 0.65, 0.93];
    /** The first round makes what is made on first use, the others must be alike. */
    const rounds = [1, 2, 3].map(() =>
      shares.map((share) => {
        drawn();
        const { polys } = scene.render(share * film.duration);
        return { ...drawn(), polys };
      }),
    );
    const faults = Math.abs(film.duration - duration) > 0.5 ? [`it lasts ${film.duration} s, not ${duration}`] : [];
    shares.forEach((share, at) => {
      const moment = `at ${Math.round(share * film.duration)} s`;
      if (rounds[1]![at]!.print !== rounds[2]![at]!.print) faults.push(`${moment} the same time gives another picture`);
      if (!rounds[1]![at]!.draws) faults.push(`${moment} nothing is drawn`);
    });
    return faults;
  }

  const entries = [...poligonSite.clips(), ...zevvoSite.videos];
  for (let at = first; at < entries.length; at += step) {
    const entry = entries[at]!;
    try {
      const loaded = await entry.load();
      const faults = [...(await readEntry(entry)), ...play('film' in loaded ? loaded.film : loaded, entry)];
      problems.push(...faults.map((fault) => `${entry.title}: ${fault}`));
    } catch (error) {
      problems.push(`${entry.title}: ${(error as Error).stack}`);
    }
  }
  return problems;
};

async function openSites(): Promise<Page> {
  const page = await machine.open(await machine.visitor(), '?start=desktop&programs=voyant,poligon,zevvo');
  await page.evaluate(async () => {
    const { appVoyant } = window as unknown as Shell;
    await appVoyant.open('poligon.arts');
    await appVoyant.open('zevvo.rec');
  });
  await page.waitForFunction(() => 'poligonSite' in window && 'zevvoSite' in window);
  await page.evaluate(drawSilently);
  return page;
}

let pages: Page[];
beforeAll(async () => {
  pages = await Promise.all([1, 2, 3, 4].map(openSites));
});

/** All films would take longer than one test may on a slow machine. */
test.each([0, 1, 2, 3])(
  'films are whole: what their site tells of them, sound and pictures, and the same frame for the same time (part %i)',
  async (part) => {
    const share = (index: number) => [part * pages.length + index, 4 * pages.length] as const;
    const problems = await Promise.all(pages.map((page, index) => page.evaluate(watch, share(index))));
    expect([...machine.troubles, ...problems.flat()]).toEqual([]);
  },
);
