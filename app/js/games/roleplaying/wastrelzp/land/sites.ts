/*
 * Holds the fixed table of the land's sites and the arithmetic that carries a point of a site's
 * own frame into the world. Each row goes through one small builder, which picks the scale from
 * the id and shrinks the free radius to match. Callers name a site by its id or hand over the
 * object itself; its centre, turn and scale then take a local offset to world x and z. The numbers
 * in the lot lists are kept as written and are not scaled here.
 */
import type { Point } from '../rules/core.ts';

/**
 * The last entry of a lot also serves as a building id: the town matches doors and paths by that
 * name. It should be unique over all sites, since such lookups stop at the first match.
 */
export interface Site {
  id: string;
  name: string;
  x: number;
  z: number;
  /**
   * In radians; at a quarter turn the frame's x axis runs along world z.
   */
  yaw: number;
  /** What the town's own houses and trees leave free. */
  clear: number;
  /** Metres of one step of its own frame: how close things stand. */
  k: number;
  /** Houses of its own: kind, floors, place, width, depth, turn, name. */
  lots?: readonly (readonly [string, number, number, number, number, number, number, string])[];
}

/** Where the town was hit, and where no tree has come back to leaf. */
export const BLAST: Point = [1480, -330];

/**
 * These keep a scale of 1, so their offsets are plain metres. An id left out of the set falls to
 * 0.78 without a warning, and whatever goes through siteToWorld moves closer to the centre.
 */
const wide = new Set(['most', 'port', 'cirk', 'vokzal', 'baken', 'dub', 'grusha', 'tank', 'radio']);
/**
 * Lots and yaw may be left out. No row of the table passes a yaw, so all sites stand unturned for
 * now.
 */
const site = (
  id: string,
  name: string,
  x: number,
  z: number,
  clear: number,
  lots: Site['lots'] = [],
  yaw = 0,
): Site => {
  // The test for 'vozn' comes first, so putting that id into the set would change nothing.
  const k = id === 'vozn' ? 0.66 : wide.has(id) ? 1 : 0.78;
  // The free radius shrinks with the scale but keeps 0.06 more as slack. For 'coop' 88 * 0.84 =
  // 73.92 gives 74; for 'most', at scale 1, 40 grows to 42.
  return { id, name, x, z, yaw, clear: Math.round(clear * (k + 0.06)), k, lots };
};

/** Lots stand in the site's own frame: x to its right, z towards its back when its yaw is 0. */
export const SITES: readonly Site[] = [
  site('vozn', 'Вознесенка', -600, -600, 92, [
    ['clinic', 2, 2, -52, 40, 14, 0, 'poliklinika'],
    ['panel', 5, -58, -6, 12, 62, 0, 'dom14'],
    ['panel', 5, 58, 0, 12, 58, 0, 'dom16'],
    ['brick', 2, -26, 56, 22, 12, 0, 'stolovaya'],
    ['brick', 1, 24, 58, 16, 10, 0, 'masterskaya'],
  ]),
  site('komend', 'Комендатура', 70, -470, 74, [
    ['office', 3, 0, -34, 46, 16, 0, 'komendatura'],
    ['brick', 1, -40, 4, 10, 24, 0, 'kpz'],
    ['brick', 1, 40, 8, 12, 26, 0, 'sklad'],
  ]),
  site('most', 'Мост двух ворот', -975, 290, 40, [['booth', 1, 14, -14, 5, 4, 0, 'budka']]),
  site('sich', 'Сечь', -1390, 560, 95, [
    ['log', 1, 0, -36, 20, 10, 0, 'kurin'],
    ['log', 1, -38, -4, 9, 14, 0, 'kuznya'],
    ['log', 1, 38, 2, 9, 14, 0, 'shinok'],
    ['log', 1, -22, 36, 12, 8, 0, 'lekarnya'],
  ]),
  site('dub', 'Старый дуб', -1360, 1040, 40),
  site('coop', 'Кооператив «Заря»', 300, 420, 88, [
    ['market', 1, 0, -46, 58, 26, 0, 'rynok'],
    ['brick', 2, -60, 16, 14, 30, 0, 'kontora'],
    ['brick', 1, 58, 20, 12, 28, 0, 'lednik'],
  ]),
  site('ges', 'Машинный зал', -60, -1040, 70, [['turbine', 2, 8, -24, 74, 26, 0, 'mashzal']]),
  site('port', 'Речной порт', -860, 760, 80, [
    ['brick', 2, 30, -20, 16, 34, 0, 'rechvokzal'],
    ['works', 1, 40, 40, 20, 30, 0, 'pakgauz'],
  ]),
  site('cirk', 'Цирк', 720, 90, 60, [['circus', 1, 0, -6, 44, 44, 0, 'cirk']]),
  site('zavod', 'Завод холодильников', 1120, -870, 100, [
    ['works', 1, -40, -20, 40, 70, 0, 'ceh1'],
    ['works', 1, 40, -24, 44, 60, 0, 'ceh2'],
    ['office', 3, 0, 62, 40, 12, 0, 'zavodouprav'],
  ]),
  site('voronka', 'Воронка', BLAST[0], BLAST[1], 120),
  site('tank', 'Танк на постаменте', 170, -170, 26),
  site('grusha', 'Большая груша', -560, 340, 34),
  site('radio', 'Радиомачта', -900, -1640, 50, [['brick', 1, 22, 10, 12, 9, 0, 'studiya']]),
  site('dacha', 'Абрикосовка', 80, 1330, 46, [['cottage', 1, -18, -12, 9, 8, 0, 'dacha']]),
  site('kladb', 'Кладбище', 1420, 90, 70, [['brick', 1, -36, 40, 7, 6, 0, 'storozhka']]),
  site('vokzal', 'Вокзал', 1330, 700, 76, [['office', 2, 0, -26, 64, 16, 0, 'vokzal']]),
  site('shkola', 'Школа № 77', -600, -330, 56, [['school', 3, 0, -14, 50, 14, 0, 'shkola']]),
  site('banya', 'Баня', -950, -330, 34, [['brick', 1, 0, -8, 20, 12, 0, 'banya']]),
  site('kino', 'Кинотеатр «Ракета»', -190, -330, 44, [['cinema', 2, 0, -8, 34, 26, 0, 'kino']]),
  site('nasos', 'Насосная', -940, -40, 34, [['brick', 1, 0, -6, 14, 12, 0, 'nasosnaya']]),
  site('baken', 'Дом бакенщика', -850, 1400, 34, [['cottage', 1, 8, -6, 9, 8, 0, 'baken']]),
  site('ferma', 'Птицефабрика', 560, 1560, 90, [
    ['works', 1, -34, -10, 18, 70, 0, 'ptichnik'],
    ['works', 1, 12, -10, 18, 70, 0, 'ptichnik2'],
    ['brick', 1, 54, 20, 12, 16, 0, 'inkubator'],
  ]),
  site('depo', 'Трамвайное депо', 520, -760, 72, [['works', 1, 0, -16, 60, 40, 0, 'depo']]),
  site('elevator', 'Элеватор', -560, 1360, 56, [['silo', 1, 0, -8, 44, 20, 0, 'elevator']]),
  site('gai', 'Дубовый гай', -620, 760, 60),
  site('skaly', 'Скалы', -1385, 190, 30),
  site('hutor', 'Хутор за рекой', -1850, 90, 60, [
    ['cottage', 1, -16, -10, 10, 8, 0, 'hutor'],
    ['cottage', 1, 18, -6, 9, 8, 0.3, 'hutor2'],
  ]),
  site('teplicy', 'Теплицы', 900, 1130, 70, [['glass', 1, 0, -6, 60, 36, 0, 'teplica']]),
  site('observ', 'Планетарий', 620, -330, 44, [['dome', 1, 0, -4, 22, 22, 0, 'planetariy']]),
  site('svalka', 'Свалка', 1760, 420, 70, [['works', 1, -30, -30, 14, 10, 0, 'svalka']]),
  site('plyazh', 'Пляж', -1230, 830, 30),
  site('biblio', 'Библиотека', 30, -90, 34, [['office', 2, 0, -8, 28, 14, 0, 'biblioteka']]),
  site('apteka', 'Аптека № 3', -330, -30, 28, [['brick', 2, 0, -6, 18, 11, 0, 'apteka']]),
  site('avtobus', 'Автостанция', 900, 560, 44, [['brick', 1, 0, -10, 26, 10, 0, 'avtobus']]),
];

/**
 * The id must be in the table. The assertion acts on types alone: an unknown id yields undefined,
 * and siteToWorld then throws when it takes the fields apart.
 */
export const siteOf = (id: string): Site => SITES.find((one) => one.id === id)!;

/** A place of the site's own frame in the world. */
export function siteToWorld(where: Site | string, lx: number, lz: number): Point {
  const { x, z, yaw, k } = typeof where === 'string' ? siteOf(where) : where;
  // The scale is folded into cosine and sine, so the one rotation below also turns steps into
  // metres.
  const [c, s] = [Math.cos(yaw) * k, Math.sin(yaw) * k];
  // For 'coop', with yaw 0 and k 0.78, the local point (0, -46) lands at x 300 and z 420 - 35.88 =
  // 384.12.
  return [x + lx * c - lz * s, z + lx * s + lz * c];
}
