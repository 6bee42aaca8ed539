/*
 * Turns compact text tables into one flat array of what is placed in the open: people, creatures,
 * loose items, boxes and notes, each tied to a site and to coordinates within it. A table holds
 * one line per site; two loops read the first two tables, and a shared splitter hands the parts of
 * the others to small callbacks. It all runs once, when the module loads, and each step appends to
 * the same array, so the result keeps the order of the steps. Ids are copied as written, with no
 * check that they exist elsewhere.
 */
import type { Vendor } from '../rules/records.ts';
import { OUTDOOR_NOTES } from './notes.ts';

/**
 * `yaw` and `wander` are filled in for people alone; the other entries leave them undefined.
 */
interface Where {
  site: string;
  x: number;
  z: number;
  yaw?: number;
  wander?: number;
}
/** Who and what is found under the sky, in the frame of a site. */
export type Outdoor =
  | (Where & { person: string })
  | (Where & { kind: string; n?: number; spawn?: string; level?: number; hostile?: boolean; faction?: string })
  | (Where & {
      /**
       * Each field of this branch is optional, so an entry is told apart by the key it carries:
       * `item` for loose goods, `object` for boxes, `note` for papers.
       */
      object?: string;
      id?: string;
      item?: string;
      n?: number;
      name?: string;
      note?: string;
      lock?: number;
      owner?: string;
      use?: string;
      loot?: Vendor['stock'];
    });

const list: Outdoor[] = [];

/** `site: who x,z who x,z`: those who stand or stroll there. */
const people = `
vozn: tamara -26,-20 semen 10,-38 vasya -46,-44 oleg -44,-8 zoya 44,4 lida -30,22 grisha 4,26 nastya 22,24 klim 20,48 vera 40,-20 oksana -20,46 mitya -14,-24 yulia 30,6 dima -40,30
komend: ignat2 -2,-20 ignat3 -4,-17 ignat4 -6,-14 guard1 6,36 guard2 -12,50 guard3 30,-8 povar -12,25 dyak 10,-17 shofer 22,22 medsestra -28,-8
most: panko -226,12
sich: kaz1 6,15 kaz2 16,12 kaz3 -6,-10 kaz4 -22,14 kaz5 50,-10 kaz6 54,-16 kaz7 10,-20 kaz8 22,18 kaz9 -4,4 kaz10 58,4 zorka 50,14
coop: bufer 6,-22 torg1 -30,-3 torg2 -15,-3 torg3 30,15 torg4 -37,39 torg5 32,41 torg6 6,9 torg7 -8,9 torg8 4,68 torg9 24,10 torg10 20,-20
ges: plan1 -4,8 plan2 22,8 plan3 34,4
grusha: ermil 3,6
nasos: dusya2 6,10
biblio: nina -8,10
shkola: gena 12,16
kino: tosya -8,18
banya: sasha 10,0
apteka: borya 7,8
elevator: kostya -14,18
tank: stas 5,8
`;
for (const line of people.trim().split('\n')) {
  const [site = '', rest = ''] = line.split(': ');
  // The index is put in front of each match, giving `[index, whole, person, place]`, and the whole
  // match is skipped. Counting starts again at 0 on each line, so adding a person turns those
  // after him at the same site and nobody elsewhere.
  for (const [at, , person = '', place = ''] of [...rest.matchAll(/(\w+) (\S+)/g)].map(
    (one, index) => [index, ...one] as const,
  )) {
    const [x = 0, z = 0] = place.split(',').map(Number);
    // The yaw spreads neighbours without random numbers: indices 0, 1, 2, 3 give 0, 2.1, 4.2 and
    // 0.3, the same on every load. Traders and the four named people get a wander of 0, the rest
    // 3.
    list.push({
      site,
      person,
      x,
      z,
      yaw: (at * 2.1) % 6,
      wander: ['tamara', 'bufer', 'vasya', 'panko'].includes(person) || person.startsWith('torg') ? 0 : 3,
    });
  }
}

/** `site: kind x,z number spawn`, and a `!` behind whom it is better not to meet. */
const kinds = `
vozn: sobaka 20,124 1
komend: guard 10,46 2 | guard -30,-40 1
most: guard 8,4 2 | sichGuard -222,6 2
sich: sichGuard 60,-4 2 | sichGuard -10,-12 1 | suslik -20,76 2
coop: coopGuard -10,70 2 | coopGuard 40,0 1 | citizen 0,9 3 | citizen -20,24 2 | citizen 22,-12 2
dub: suslik 10,12 3
grusha: citizen -6,8 1 | suslik 22,-14 1
gai: citizen -8,6 2 | medvedka 66,50 1
plyazh: baklan 14,-10 3
port: baklan -60,20 4 | shpana 36,70 3 pakgauznye !
cirk: citizen 12,34 2
tank: citizen -8,4 1
biblio: citizen 5,8 1
apteka: citizen 3,7 1
kino: citizen 8,16 2
ges: udarnik 44,14 1 dozor | udarnik -30,16 1 dozor
zavod: udarnik -70,50 1 | hobot 20,20 1 | hobot -10,-70 1
voronka: zhuk 20,10 5 | zhuk -30,-24 4 | raiders 64,-50 3 voron !
elevator: suslik 22,18 3 zerno
teplicy: zhuk 36,26 6 zhuki | koza -24,22 1 koza
ferma: broiler 30,40 2
kladb: zhuk 56,-20 3
radio: sobaka 40,-20 2
vokzal: citizen -10,-10 2 | shpana 60,34 3 perron !
avtobus: citizen 8,8 1
depo: sobaka -44,40 2 | shpana 50,40 2 depo !
svalka: sobaka 40,40 3
skaly: baklan 20,0 2
hutor: suslik 20,26 2
dacha: zhuk 40,30 2
observ: citizen 4,12 1
shkola: citizen 0,20 1
`;
for (const line of kinds.trim().split('\n')) {
  const [site = '', rest = ''] = line.split(': ');
  for (const one of rest.split(' | ')) {
    // `shpana 36,70 3 pakgauznye !` gives kind `shpana`, x 36, z 70, n 3 and spawn `pakgauznye`.
    // The pattern has no end anchor, so the `!` is left over for the `hostile` test. The number is
    // a single digit: 12 would be read as 1.
    const [, kind = '', x, z, n, spawn] = /^(\w+) (-?\d+),(-?\d+) (\d)(?: (\w+))?/.exec(one) ?? [];
    // `hostile` is set either way, while `spawn` becomes a key just when the line names one;
    // spreading undefined adds nothing.
    list.push({
      site,
      kind,
      x: Number(x),
      z: Number(z),
      n: Number(n),
      hostile: one.endsWith('!'),
      ...(spawn && { spawn }),
    });
  }
}

/** `site: thing x,z number`, what lies about for whoever looks. */
const things = `
vozn: semechki 12,21 2 | hleb 5,25 1 | domino 7,23 1
komend: r7 -40,36 6 | znachok -8,-22 1
most: lampa 11,8 1 | taranka 9,-8 2
sich: samogon 7,18 1 | taranka 21,20 3 | sabre -18,12 1
dub: domino 5,7 1 | bint -4,3 1
coop: lampa 38,5 1 | plastinka -12,20 1 | shell 12,-25 6
ges: cell 31,12 2 | cell 37,16 2 | provod 28,8 2
port: taranka 3,22 4 | lampa -29,12 1 | limonka 12,18 1
cirk: plastinka 11,37 1
zavod: cell 1,32 2 | cell -88,28 2 | podshipnik 13,28 3 | mina 60,70 1
voronka: antirad 42,26 2 | rukavica -28,48 1 | cell -58,-4 2
tank: shell 4,-8 4 | rgd -6,-6 1
grusha: abrikos 2,5 6
radio: cell 13,22 2 | provod 11,18 3
dacha: abrikos -10,6 5 | lopatka 18,-9 1
kladb: znachok 12,-10 1 | ikra -30,36 1
vokzal: ushanka 11,-12 1 | gazirovka 32,-2 2
shkola: kn_science 9,10 1
banya: shkatulka -6,5 1
nasos: provod -11,6 2
baken: taranka -40,14 4
ferma: salo 1,36 2
depo: cell 29,26 2 | lampa -26,16 1 | bersirka 9,26 1
elevator: semechki -16,14 4
gai: svarka 21,-6 1 | plastinka 5,13 1
skaly: konservy 3,10 2
hutor: kavun 4,10 2
teplicy: semechki -32,18 4 | kavun 20,20 2
observ: znachok -7,15 1
svalka: chasy 10,24 1 | podshipnik 9,12 2 | kastet -12,22 1
plyazh: plavat 1,4 1 | kavun -3,7 1
biblio: kn_medicine 7,8 1
avtobus: gazirovka 25,10 1 | lampa 15,8 1
apteka: bint 5,6 1
`;
/** Boxes under the sky: `site: kind x,z name`, and their lock in brackets. */
const boxes = `
vozn: crate -15,-33 Ящик у подвала | barrel 33,-24 Бочка с дождём
komend: locker -26,32 Шкафчик у палаток [30]
most: crate 12,-12 Ящик Дрозда, спорный
sich: chest -30,13 Сундук под навесом [40]
coop: crate 12,-30 Ящик без хозяина | safe -42,46 Касса обмена [60]
ges: locker -12,14 Шкафчик дежурного
port: crate 5,34 Ящик с маркой | barrel -10,28 Бочка с рыбой
cirk: chest 20,32 Сундук артиста [35]
zavod: crate 22,40 Ящик без накладной | locker -92,30 Шкафчик обходчика
voronka: crate -34,52 Ящик из багажника | body 44,28 Покойный, вежливый
tank: crate 8,8 Ящик под танком
radio: locker 14,14 Шкафчик монтёра [30]
dacha: chest 22,-9 Сундук в сарае
kladb: crate -28,34 Ящик с лопатами
vokzal: locker 26,-6 Камера хранения [45]
shkola: crate -18,16 Макулатура
nasos: barrel 11,6 Бочка с мнением
baken: barrel -36,14 Бочка на берегу
ferma: crate 32,33 Ящик с кормом
depo: locker 30,28 Шкафчик вагоновожатой
elevator: crate 12,17 Ящик с мешками
gai: chest -24,20 Клад под качелями
hutor: chest 0,-19 Сундук, спорный
teplicy: crate -40,13 Ящик с рассадой
svalka: crate 26,2 Казна, внешняя | barrel 12,26 Бочка с бочкой
plyazh: chest 4,-1 Сундук купальщика
avtobus: locker 27,10 Шкафчик маршрута 98
`;
/**
 * Splits a table by line, then by ` | `, and calls `tell` once per part with whatever follows the
 * coordinates as raw text, so the caller decides whether that is a number or a name.
 */
const each = (text: string, tell: (site: string, one: string, x: number, z: number, more: string) => void): void => {
  for (const line of text.trim().split('\n')) {
    // Just the first two pieces are kept, so a name with a colon and a space in it would be cut
    // off there.
    const [site = '', rest = ''] = line.split(': ');
    for (const part of rest.split(' | ')) {
      // `\w` takes Latin letters, digits and underscores, so ids must be Latin; Russian text
      // belongs in the tail. A part that does not match still reaches `tell`, with an empty id and
      // NaN coordinates.
      const [, one = '', x, z, more = ''] = /^(\w+) (-?\d+),(-?\d+) (.*)$/.exec(part) ?? [];
      tell(site, one, Number(x), Number(z), more);
    }
  }
};
each(things, (site, thing, x, z, n) => list.push({ site, item: thing, x, z, n: Number(n) }));
each(boxes, (site, object, x, z, more) => {
  // The name is matched lazily and the end anchor makes it grow until just an optional lock
  // remains: `Шкафчик у палаток [30]` splits into the name and `30`. Without the anchor the name
  // would come out empty.
  const [, name = '', lock] = /^(.*?)(?: \[(\d+)\])?$/.exec(more) ?? [];
  list.push({ site, object, x, z, name, ...(lock && { lock: Number(lock) }) });
});
// The tail is the name here, and the prefix on `id` sets notes apart from other ids.
each(OUTDOOR_NOTES, (site, note, x, z, name) => list.push({ site, x, z, note, name, id: `note_${note}` }));

// The box format has room for kind, place, name and lock, so a chest with its own id and loot is
// pushed as a whole object.
list.push({
  site: 'skaly',
  object: 'chest',
  id: 'snaiper_chest',
  x: 8,
  z: 9,
  name: 'Сундук под палаткой',
  loot: [
    ['snaiper', 1, 1, 1],
    ['r7', 1, 12, 20],
  ],
});

/**
 * The same array under a read-only type, not a copy.
 */
export const OUTDOORS: readonly Outdoor[] = list;
