/*
 * Sets out the inland places of the map, each as a build function that calls the builder, the
 * props and the larger structures. All but `railway` and `crater` go through `on`, whose callback
 * gets the builder and a lookup for the height of the ground, and give positions as small offsets
 * about the middle of the place. Houses, furniture, stashes and posts are placed by separate calls
 * on the same axes, so a moved house leaves its contents behind unless their numbers are changed
 * too.
 */
import { FLAG } from '../builder.ts';
import { makeRandom } from '../maths.ts';
import * as prop from '../props.ts';
import { copter, grave, longHouse, outhouse, rails, stairs, tank, wagon, watchTower, well } from '../structures.ts';
import { type BuildPlace, on, posts, stash } from './place.ts';

/** Between the river and the railway, and a little beyond it. */
export const inland: Record<string, BuildPlace> = {
  kitehawk2: on('kitehawk2', (b) => {
    copter(b, 0, 0, 0, 0.6, { broken: 2.4, marker: 'wreck_kitehawk2' });
    for (const [x, y, yaw] of [
      [9, 6, 0.3],
      [-6, 9, 1.2],
      [5, -9, 2],
    ] as const)
      b.box(x, y, 0, 1.6, 0.9, 0.12, 'heli', { yaw, uv: 2 });
    b.beam([8, -5, 0.2], [13, -2, 0.4], 0.24, 'metal');
    stash(b, 'kitehawk2', -9, -4, 0, 0.4, 'canvas');
    b.quad(
      [
        [-14, -5, 0.3],
        [-11, -8, 0.25],
        [-8, -5, 0.35],
        [-11, -2, 0.9],
      ],
      'white',
      { uv: 3, flags: FLAG.TWO_SIDED },
    );
  }),

  oakpine: (b, terrain) =>
    on('oakpine', (_, foot) => {
      // A fixed seed, started afresh on each build, gives the same tree each time. A branch takes
      // six draws in a set order: angle, reach, knee and one per clump of leaves. One more draw
      // shifts the branches after it.
      const random = makeRandom(91);
      b.cylinder(0, 0, -0.5, 0.95, 8, 'logs', { r2: 0.8, sides: 10, mat: 'wood', isBare: true });
      for (let k = 0; k < 9; k++) {
        const angle = (k / 9) * 2 * Math.PI + random() * 0.3;
        const reach = 10 + 3 * random();
        const knee = 9.5 + 1.2 * random();
        const point = (turn: number, r: number, z: number) => [r * Math.cos(turn), r * Math.sin(turn), z] as const;
        // The foot comes down 0.25 further round than the knee and 10 to 13 out from the trunk,
        // where the ground need not be level with it; so its height is asked for separately.
        const tip = point(angle + 0.25, reach, 0);
        const ground = foot(tip[0], tip[1]);
        b.beam([0, 0, 7.4], point(angle, 0.55 * reach, knee), 0.7, 'logs');
        b.beam(point(angle, 0.55 * reach, 9.5), [tip[0], tip[1], ground + 0.2], 0.5, 'logs');
        b.collider(tip[0], tip[1], ground, 0.6, 0.6, 2.4, 0, 'wood', false);
        // Needles on an oak, or leaves on a pine: nobody has settled it.
        for (let leaf = 0; leaf < 3; leaf++) {
          // The three clumps sit 0.24 before, on and past the angle of the branch, further out
          // each time. With a reach of 10 they lie at 4, 5.6 and 7.2.
          const at = point(angle + (leaf - 1) * 0.24, reach * (0.4 + 0.16 * leaf), knee + 0.4 + 0.7 * random());
          b.box(at[0], at[1], at[2], 2.6, 2.2, 1, 'mossy', { yaw: angle, hasBottom: true });
        }
      }
      b.cylinder(0, 0, 7.2, 1.6, 3.4, 'mossy', { r2: 0.4, sides: 8 });
      b.marker('oakpine', 0, -6, 0, Math.PI / 2);
      stash(b, 'oakpine', 0.3, -1.3, 0, 0, 'bark');
      posts(b, 'oakpine', [-4, -5, 0, 0.8]);
    })(b, terrain),

  substation: on('substation', (b) => {
    for (const [x, y] of [
      [-9, 4],
      [-2, 4],
      [5, 4],
      [-9, -4],
    ] as const)
      prop.transformer(b, x, y, 0);
    prop.gantry(b, -12, 0, 0, 11);
    prop.gantry(b, 12, 0, 0, 11);
    for (const y of [-2.2, 0, 2.2]) b.wire([-12, y, 9.6], [12, y, 9.6], 0.8);
    prop.cabin(b, 5, -6, 0, 0, { w: 6, d: 4.4, wall: 'whitebrick', roof: 'metal', hasGable: false, name: 'Щитовая' });
    prop.shelf(b, 5, -4.2, 0.06, 0, 'screen');
    stash(b, 'substation', 7.2, -7, 0.06, 0, 'metal');
    // The first corner is given again at the end; without it the fourth side would stay open.
    prop.concreteFence(
      b,
      [
        [-17, -12],
        [16, -12],
        [17, 11],
        [-17, 11],
        [-17, -12],
      ],
      0,
      [
        [0, 14, 20],
        [2, 4, 9],
      ],
      [[1, 3]],
    );
    prop.signpost(b, -2, -13, 0, 0, 'sign', 1);
    posts(b, 'substation', [0, -9, 0]);
  }),

  kiln: on('kiln', (b) => {
    b.cylinder(14, 8, -0.5, 2.4, 34, 'brick', { r2: 1.4, sides: 12, uv: 3, mat: 'brick', isBare: true });
    b.lamp(14, 8, 34, 0.6, [1, 0.12, 0.08], { beacon: true, indoor: false });
    longHouse(b, -4, 6, 0, 0, {
      w: 22,
      d: 10,
      h: 5,
      wall: 'brick',
      inner: 'brick',
      floor: 'concrete',
      roof: 'roof',
      name: 'Кирпичный завод',
      dark: 0.6,
      back: true,
    });
    for (const x of [-11, -7, 3]) {
      b.box(x, 8, 0.06, 3, 3, 2.4, 'brick', { top: 'coal', flags: FLAG.INDOOR, mat: 'brick', isBare: true });
      // The front of the brick is at y 8 - 1.5 = 6.5. The mouth, 0.05 deep about 6.46, has its
      // back at 6.485, a hair in front, as two faces in one plane would flicker.
      b.box(x, 6.46, 0.5, 1, 0.05, 0.9, 'coal', { flags: FLAG.INDOOR });
    }
    stash(b, 'kiln', -7, 6, 0.06, 0, 'brick');
    b.lamp(-4, 4, 4.8, 0.3);
    for (let k = 0; k < 6; k++)
      b.box(-18 + k * 3.2, -9, 0, 2.2, 1.2, 1 + (k % 3) * 0.4, 'brick', { uv: 1.5, mat: 'brick', yaw: (k % 2) * 0.1 });
    prop.vehicle(b, 'truck', 12, -8, 0, 2.8, 'rust');
    wagon(b, -22, 0, 0, 1.5, 'rust');
    prop.campfire(b, 4, -6, 0, 'fire_kiln', true);
    prop.lampPost(b, 8, 0, 0, 3);
    posts(b, 'kiln', [0, -4, 0]);
  }),

  petrol: on('petrol', (b) => {
    for (const x of [-5, 3])
      for (const y of [-3.6, 2]) b.box(x, y, 0, 0.36, 0.36, 4.4, 'white', { mat: 'metal', isBare: true });
    b.box(-1, -0.8, 4.4, 13, 9, 0.7, 'red', { top: 'metal', hasBottom: true, uv: 3 });
    // Takes the same place and size as the canopy above: x -7.5 to 5.5, y -5.3 to 3.7, from 4.4
    // up. Change the two together, or what is seen and what is solid part ways.
    b.collider(-1, -0.8, 4.4, 13, 9, 0.7, 0, 'metal');
    for (const x of [-3, 1]) b.box(x, -0.8, 0, 0.9, 0.6, 1.7, 'yellow', { uv: 1.6, mat: 'metal', isBare: true });
    longHouse(b, 0, 8, 0, 0, {
      w: 10,
      d: 5,
      h: 3,
      wall: 'panel',
      inner: 'tile',
      floor: 'tile',
      roof: 'metal',
      name: 'Заправка',
      dark: 0.35,
      flat: true,
    });
    prop.shelf(b, -3, 9.8, 0.06);
    b.box(2.5, 8, 0.06, 2.4, 0.6, 1, 'blue', { flags: FLAG.INDOOR, mat: 'wood' });
    stash(b, 'petrol', 3.2, 9, 0.06, 0, 'metal');
    b.lamp(0, 8, 2.9, 0.3);
    prop.vehicle(b, 'car', -4, -8, 0, 0.2, 'white');
    prop.carWreck(b, 10, -6, 0, 1.8);
    b.box(-12, -6, 0, 0.4, 0.4, 6, 'white', { mat: 'metal', isBare: true });
    b.box(-12, -6, 6, 3, 0.4, 1.6, 'red', { uv: 3, hasBottom: true });
    prop.campfire(b, 8, 2, 0, 'fire_petrol');
    posts(b, 'petrol', [1, 4, 0]);
  }),

  chapel: on('chapel', (b) => {
    b.room({
      x: 0,
      y: 0,
      w: 7,
      d: 10,
      h: 4,
      wall: 'planks',
      inner: 'planks',
      floor: 'darkplanks',
      roof: 'none',
      doors: [{ side: 's', w: 1.6, h: 2.4 }],
      windows: [
        { side: 'e', at: -2 },
        { side: 'e', at: 2 },
        { side: 'w', at: -2 },
        { side: 'w', at: 2 },
      ],
      zone: { name: 'Часовня', shelter: true, dark: 0.45 },
    });
    // The room has no roof of its own. The gable is turned a quarter so that its 11 runs along the
    // 10 of the room and its 8 across the 7, with eaves of 0.5 on each side. It starts at 4, the
    // height of the walls.
    b.at(0, 0, 0, Math.PI / 2, () => b.gable(11, 8, 4, 3, 'slate', 'planks'));
    // The roof rises 3 from 4, so its ridge is at 7, and 1.3 to the side, under the edge of the
    // tower, it is at 7 - 3 × 1.3 / 4 = 6.03. A base at 6 just closes; a higher one would show a
    // gap.
    b.box(0, -1.5, 6, 2.6, 2.6, 4, 'planks', { uv: 2, hasBottom: true });
    b.cylinder(0, -1.5, 10, 2, 3.4, 'slate', { r2: 0.05, sides: 8 });
    b.cylinder(0, -1.5, 13.2, 0.09, 2, 'yellow', { sides: 5 });
    b.box(0, -1.5, 14.3, 1, 0.12, 0.12, 'yellow', { hasBottom: true });
    for (const [x, y] of [
      [-1.8, -1.6],
      [1.8, -1.6],
      [-1.8, 0.2],
      [1.8, 0.2],
    ] as const)
      prop.bench(b, x, y, 0.06);
    b.box(0, 3.8, 0.06, 2, 0.8, 1, 'cloth', { top: 'white', uv: 1, flags: FLAG.INDOOR, mat: 'wood' });
    b.lamp(-0.6, 3.8, 1.3, 0.1, [1, 0.75, 0.4], { flicker: true });
    stash(b, 'chapel', 2.6, 4, 0.06, 0, 'darkplanks');
    // Three to a row, with rows 2.8 apart: graves 0 to 2 at y 4, 3 to 5 at 6.8, and the seventh
    // alone at 9.6.
    for (let k = 0; k < 7; k++) grave(b, 8 + (k % 3) * 2.6, 4 + Math.floor(k / 3) * 2.8, 0, 1.5 + (k % 2) * 0.2);
    prop.campfire(b, -7, -6, 0, 'fire_chapel');
    posts(b, 'chapel', [0, 2.6, 0.06]);
  }),

  watertower: on('watertower', (b) => {
    // Six legs lean in from 4 at the foot to 2.5 under the tank. 6.283 is two pi, near enough, so
    // at k 5 the next leg is number 0 again and the ring of braces closes.
    for (let k = 0; k < 6; k++) {
      const [c, s] = [Math.cos((k / 6) * 6.283), Math.sin((k / 6) * 6.283)];
      const [nc, ns] = [Math.cos(((k + 1) / 6) * 6.283), Math.sin(((k + 1) / 6) * 6.283)];
      b.beam([4 * c, 4 * s, -0.5], [2.5 * c, 2.5 * s, 15], 0.4, 'rust');
      // The ends of the brace follow the lean of the legs. At height 4 a leg is at 4 - 1.5 × 4.5 /
      // 15.5 = 3.56, and at 12 it is at 2.79; hence 3.6 and 2.8. Change the lean and these have to
      // move.
      b.beam([3.6 * c, 3.6 * s, 4], [2.8 * nc, 2.8 * ns, 12], 0.14, 'rust');
      b.collider(3.8 * c, 3.8 * s, 0, 0.6, 0.6, 8, 0, 'metal', false);
    }
    b.cylinder(0, 0, 15, 3.4, 5, 'blue', { sides: 12, uv: 4 });
    b.cylinder(0, 0, 20, 3.7, 2, 'roof', { r2: 0.1, sides: 12 });
    b.cylinder(0, 0, -0.5, 0.5, 15.5, 'rust', { mat: 'metal', isBare: true });
    b.lamp(0, 0, 22.2, 0.4, [1, 0.12, 0.08], { beacon: true, indoor: false });
    prop.cabin(b, 8, -3, 0, 0.3, { w: 4.4, d: 3.8, wall: 'panel', roof: 'roof', name: 'Будка метеоролога' });
    stash(b, 'watertower', 9, -2.4, 0.06, 0.3, 'white');
    b.box(-6, -5, 0, 0.1, 0.1, 1.4, 'white');
    b.box(-6, -5, 1.4, 0.8, 0.8, 0.8, 'white', { uv: 1, hasBottom: true });
    posts(b, 'watertower', [5, -6, 0]);
  }),

  farm: on('farm', (b) => {
    longHouse(b, -8, 12, 0, 0, {
      w: 26,
      d: 9,
      h: 3.4,
      wall: 'whitebrick',
      inner: 'plaster',
      floor: 'concrete',
      roof: 'slate',
      name: 'Коровник',
      dark: 0.6,
      back: true,
    });
    longHouse(b, 18, -2, 0, Math.PI / 2, { w: 14, d: 7, wall: 'brick', name: 'Контора фермы', dark: 0.45 });
    for (const x of [-18, -14, -4, 0])
      b.box(x, 13.5, 0.06, 0.14, 4, 1.3, 'planks', { flags: FLAG.INDOOR, mat: 'wood' });
    for (const x of [-22, -16.6])
      b.cylinder(x, -10, 0, 2, 9, 'metal', { sides: 12, uv: 3, top: 'roof', mat: 'metal', isBare: true });
    for (let k = 0; k < 5; k++) b.cylinder(-6 + k * 3, -12, 0, 1.2, 1.6, 'hay', { r2: 0.5, sides: 9, mat: 'wood' });
    for (let k = 0; k < 6; k++)
      b.box(6 + (k % 3) * 1.6, 3 + Math.floor(k / 3) * 2, 0, 0.8, 0.8, 1, k % 2 ? 'yellow' : 'blue', {
        uv: 1,
        mat: 'wood',
      });
    stash(b, 'farm', 11.6, 4, 0, 0.2, 'yellow');
    prop.vehicle(b, 'tractor', 2, -4, 0, 0.8);
    prop.fenceLine(
      b,
      [
        [-28, -16],
        [10, -17],
        [27, -10],
      ],
      0,
      1,
      'planks',
      { 0: { a: 20, b: 26 } },
    );
    prop.lampPost(b, 10, -6, 0, 2);
    prop.campfire(b, 7, -9, 0, 'fire_farm');
    posts(b, 'farm', [16, -3, 0.06, 3]);
  }),

  pond: on('pond', (b, ground) => {
    prop.cabin(b, -2, -1, 0, Math.PI / 2, {
      w: 3.8,
      d: 3.2,
      wall: 'darkplanks',
      roof: 'planks',
      name: 'Сторожка на пруду',
    });
    // Heights in here count from the frame, so taking off `oz` ties the deck to 0.55 on the map,
    // whatever the land under the place does. With `oz` at 2 the local height is -1.45. The box,
    // stash and post on the walkway use `top` for the same reason.
    const top = 0.55 - b.frame.oz;
    prop.walkway(b, 4, 3, 14, 7, top, 1.4);
    b.box(13, 6.4, top, 0.5, 0.5, 0.42, 'planks', { mat: 'wood' });
    stash(b, 'pond', 12.2, 5.9, top, 0.4, 'planks');
    prop.campfire(b, 3, -3, ground(3, -3), 'fire_pond', true);
    posts(b, 'pond', [12.4, 6.6, top, 0.6]);
  }),

  halt: on('halt', (b) => {
    b.box(0, 0, 0, 44, 4.4, 1, 'concrete', { top: 'tile', mat: 'concrete' });
    // The platform ends at x -22 and 22. A flight 2.8 long centred on 23.4 reaches in to 23.4 -
    // 1.4 = 22 and climbs 1, the height of the platform; the second is turned by pi so that it too
    // climbs inward.
    stairs(b, -23.4, 0, 0, 0, 2.8, 1, 2.4, 'concrete');
    stairs(b, 23.4, 0, 0, Math.PI, 2.8, 1, 2.4, 'concrete');
    for (const x of [-9, -3, 3]) b.box(x, -1.4, 1, 0.2, 0.2, 2.8, 'blue', { mat: 'metal', isBare: true });
    b.box(-3, -0.4, 3.8, 15, 3.6, 0.2, 'roof', { hasBottom: true });
    for (const x of [-8, -3, 2]) prop.bench(b, x, -1, 1, 0, true);
    b.box(-3, 1.2, 3.1, 3.6, 0.1, 0.7, 'blue', { uv: 3, hasBottom: true });
    longHouse(b, 8, -9, 0, 0, {
      w: 12,
      d: 6,
      wall: 'plaster',
      inner: 'tile',
      floor: 'tile',
      name: 'Платформа 14 км',
      isLit: true,
      dark: 0.4,
    });
    prop.shelf(b, 4, -6.6, 0.06, 0, 'metal');
    stash(b, 'halt', 5.8, -6.9, 0.06, 0, 'metal');
    b.lamp(8, -9, 2.9, 0.3);
    for (const [x, yaw, tex] of [
      [34, 0.02, 'red'],
      [47, 0.03, 'rust'],
      [-34, 0, 'olive'],
    ] as const)
      wagon(b, x, 7.4 - Math.abs(x) * 0.01, 0.1, yaw, tex, x === 34);
    b.box(-16, -6, 0, 0.2, 0.2, 6, 'white', { mat: 'metal', isBare: true });
    b.lamp(-16, -6.2, 5.8, 0.4, [1, 0.2, 0.1], { beacon: true, indoor: false });
    prop.lampPost(b, 14, 1.6, 1, 3);
    prop.campfire(b, -8, -9, 0, 'fire_halt');
    posts(b, 'halt', [8, -8, 0.06], [-8, -0.9, 1, 1.57]);
  }),

  sawmill: on('sawmill', (b) => {
    for (const x of [-8, 0, 8])
      for (const y of [2, 10]) b.box(x, y, 0, 0.35, 0.35, 4, 'bark', { mat: 'wood', isBare: true });
    b.at(0, 6, 0, 0, () => b.gable(18, 10, 4, 1.8, 'roof', 'planks'));
    b.box(0, 6, 0, 12, 1.6, 0.9, 'rust', { top: 'planks', mat: 'metal' });
    // A thin disc whose axis is turned across the bench, so that the blade stands along it. With a
    // radius of 0.8 about 1.1 it reaches from 0.3 to 1.9, one unit clear of the bench top at 0.9.
    b.hcylinder(1, 6, 1.1, 0.8, 0.06, 'metal', { yaw: Math.PI / 2, sides: 12 });
    for (const [x, y, yaw] of [
      [-14, -6, 0.2],
      [-15, 3, 1.4],
      [14, -8, 0.1],
    ] as const)
      prop.logPile(b, x, y, 0, yaw);
    b.cylinder(13, 4, 0, 3, 2, 'hay', { r2: 0.3, sides: 10, mat: 'sand' });
    prop.cabin(b, 4, -10, 0, Math.PI, {
      w: 6,
      d: 5,
      wall: 'logs',
      inner: 'planks',
      name: 'Бытовка лесопилки',
      isLit: true,
      bunks: true,
    });
    prop.table(b, 4, -9.4, 0.06);
    b.lamp(4, -10, 2.44, 0.25);
    b.marker('looter', 4, -10.6, 0.06, Math.PI / 2);
    stash(b, 'sawmill', 8.4, 9.2, 0, 0.4, 'planks');
    prop.vehicle(b, 'truck', -4, -12, 0, 0.4, 'blue');
    prop.campfire(b, -4, -4, 0, 'fire_sawmill');
    prop.lampPost(b, 8, -3, 0, 2.6);
    posts(b, 'sawmill', [-1, 1, 0], [9, -6, 0]);
  }),

  kitehawk4: on('kitehawk4', (b) => {
    // Nobody drew it. There is light in its cabin.
    copter(b, 0, 0, 0, 2.4, { isLit: true, marker: 'wreck_kitehawk4' });
    b.lamp(0, 0, 5.2, 0.3, [1, 0.86, 0.6], { beacon: true, indoor: false });
  }),

  quarry: on('quarry', (b, ground) => {
    // The ground is not taken as level here, so each thing asks for the height at its own spot.
    // `spot` moves no frame: it hands over z alone, and the build function has to repeat the same
    // x and y.
    const spot = (x: number, y: number, build: (z: number) => void) => build(ground(x, y));
    spot(30, 22, (z) =>
      longHouse(b, 30, 22, z, 0.6, { w: 9, d: 5, wall: 'whitebrick', name: 'Контора карьера', dark: 0.5 }),
    );
    spot(-8, 6, (z) => prop.vehicle(b, 'truck', -8, 6, z, 1.2, 'yellow'));
    // One z serves the whole machine, taken under its body. The arm bends at 19, -3, z + 6 and
    // ends in the bucket, so asking for the ground anew at the bucket would pull the parts
    // asunder.
    spot(12, -6, (z) => {
      b.box(12, -6, z - 0.3, 4.6, 3, 1.6, 'yellow', { yaw: 0.4, mat: 'metal' });
      b.box(11.6, -6, z + 1.3, 2.6, 2.4, 2, 'glass', { yaw: 0.4, top: 'yellow', mat: 'metal' });
      b.beam([13.6, -5, z + 1.6], [19, -3, z + 6], 0.5, 'yellow');
      b.beam([19, -3, z + 6], [21, -2, z + 1.4], 0.36, 'yellow');
      b.box(21, -2, z + 0.5, 1.5, 1.3, 1.1, 'rust', { hasBottom: true });
    });
    spot(-16, -14, (z) => {
      prop.cabin(b, -16, -14, z, 0.9, {
        w: 4,
        d: 4,
        wall: 'concrete',
        roof: 'concrete',
        hasGable: false,
        name: 'Взрывной склад',
      });
      stash(b, 'quarry', -15.6, -13.4, z + 0.06, 0.9);
    });
    spot(34, 30, (z) => prop.signpost(b, 34, 30, z, 0.8, 'sign', 1.1));
    spot(26, 14, (z) => prop.campfire(b, 26, 14, z, 'fire_quarry', true));
  }),

  forester: on('forester', (b) => {
    prop.cabin(b, 0, 1, 0, 0, {
      w: 7,
      d: 5.4,
      wall: 'logs',
      inner: 'logs',
      roof: 'planks',
      name: 'Домик лесника',
      isLit: true,
      bunks: true,
    });
    prop.stove(b, 2.8, 0, 0.06);
    prop.table(b, 0, 0.6, 0.06);
    b.lamp(0, 1, 2.44, 0.25);
    // The icehouse: a door in a mound.
    b.box(9, 6, -0.4, 5, 5, 2.2, 'mossy', { top: 'mossy', mat: 'earth' });
    b.box(9, 3.45, 0, 1.1, 0.1, 1.5, 'door', { uv: 1.5 });
    stash(b, 'forester', 9, 3.1, 0, 0, 'metal');
    well(b, -7, -3, 0);
    outhouse(b, -8, 6, 0, 0.4);
    prop.logPile(b, 6, -5, 0, 0.3);
    prop.campfire(b, -1, -6, 0, 'fire_forester');
    watchTower(b, -9, -9, 0, 1, 5, 'bark');
    posts(b, 'forester', [0.6, -0.8, 0.06]);
  }),

  bunker: on('bunker', (b) => {
    b.room({
      w: 12,
      d: 9,
      h: 2.8,
      wall: 'concrete',
      inner: 'tile',
      floor: 'tile',
      ceiling: 'concrete',
      roofTex: 'concrete',
      mat: 'concrete',
      thick: 0.6,
      doors: [{ side: 's', at: -3, w: 1.5 }],
      zone: { name: 'Объект 7', shelter: true, dark: 0.85 },
    });
    b.box(0, 0, 2.9, 10, 7, 1.2, 'mossy', { mat: 'earth' });
    // Splits the room at x 0.5. The opening is measured along the wall from y -4.2, so 5.4 to 6.8
    // is y 1.2 to 2.6. The outer door is in the south wall at x -3 and the stash marker at 4.2,
    // -2.6, so the way there leads up to the far end and back.
    b.wall(0.5, -4.2, 0.5, 4.2, 0, 2.7, 'tile', {
      inner: 'tile',
      flags: FLAG.INDOOR,
      mat: 'concrete',
      openings: [{ a: 5.4, b: 6.8, z0: 0, z1: 2.1 }],
    });
    for (const x of [2.2, 4])
      b.box(x, 3.6, 0.06, 1.3, 0.7, 1.9, 'screen', {
        uv: 1.8,
        top: 'metal',
        flags: FLAG.INDOOR,
        mat: 'metal',
        isBare: true,
      });
    b.box(5.2, -2.6, 0.06, 0.9, 0.9, 1.9, 'white', { uv: 1.8, flags: FLAG.INDOOR, mat: 'metal', isBare: true });
    b.marker('stash_bunker', 4.2, -2.6, 0.1);
    b.lamp(3.4, 1, 2.7, 0.25, [0.6, 0.9, 0.7], { flicker: true });
    for (const [x, y] of [
      [-11, 8],
      [11, -8],
    ] as const)
      b.cylinder(x, y, 0, 0.5, 2.4, 'rust', { sides: 8, mat: 'metal', isBare: true });
    // Closed by the repeated first corner. Counted from x -17, the 6 to 12 of run 0 is x -11 to
    // -5, and the signpost outside at -8 marks the middle of it.
    prop.concreteFence(
      b,
      [
        [-17, -13],
        [17, -13],
        [17, 13],
        [-17, 13],
        [-17, -13],
      ],
      0,
      [[0, 6, 12]],
      [
        [1, 4],
        [2, 6],
      ],
    );
    prop.signpost(b, -8, -14, 0, 0, 'sign', 1.2);
    watchTower(b, 12, 8, 0, 3.9, 5, 'rust');
    posts(b, 'bunker', [-3, -6.4, 0]);
  }),

  railway: (b, terrain) => rails(b, terrain),

  // These are map coordinates, so the height comes from `terrain` and not from a place's own
  // lookup. x also serves as the turn in radians: 540, 760 and 380 come to about 5.93, 6.02 and
  // 3.01 once whole turns are dropped. Each tank is 0.9 tall and sunk 0.4, so half a unit shows.
  crater: (b, terrain) => {
    // Each of the three holes shows what made it.
    for (const [x, y] of [
      [540, 436],
      [760, 520],
      [380, 880],
    ] as const)
      b.at(x, y, terrain.heightAt(x, y), x, () => tank(b, 0, 0, -0.4, 0.7, 0.9, 'charred'));
  },
};
