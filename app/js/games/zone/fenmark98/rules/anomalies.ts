/*
 * Lays anomalies and artifacts into the fields of the land, runs the anomalies step by step, and
 * tells what the detector hears. At the start initFields fills each field; after an emission
 * layFieldsAnew does it again, and the count of emissions goes into the seed. In between,
 * updateAnomalies takes each one from idle to active to cool and back, waking it through
 * triggerAnomaly and working on whoever is inside through act. Harm leaves by way of harmPlayer
 * and damageActor.
 */
import { type GameRandom, makeRandom } from '../land/maths.ts';
import type { Actor, Anomaly, AnomalyKind, Artifact, DamageKind } from '../records.ts';
import { FIELDS, type Field } from '../story/fields.ts';
import { damageActor, noise } from './actors.ts';
import { addItem, inSlot } from './bag.ts';
import { away, DT } from './clock.ts';
import type { Game } from './game.ts';
import { harmPlayer } from './harm.ts';
import { ARTIFACTS, DETECTORS } from './items.ts';
import { burst } from './shots.ts';

export interface AnomalyDef {
  name: string;
  about: string;
  sound: string;
  kind: Extract<DamageKind, 'burn' | 'shock' | 'gravity' | 'chem'>;
  /** Never sleeps, and is never woken. */
  continuous?: boolean;
  r: number;
  /** Seconds awake, and seconds in which it cannot wake again. */
  active: number;
  cool: number;
  /** Harm at once, or for each second in it when it goes on. */
  harm: number;
}

/**
 * What harm means depends on the type, as act reads it. The electra deals its 46 in one blow,
 * while the stove deals 34 a second, about 75 to one who stays for all of its 2.2 seconds. Echo
 * and lift do no harm of their own.
 */
export const ANOMALIES: Readonly<Record<AnomalyKind, AnomalyDef>> = {
  electra: {
    name: 'Электра',
    sound: 'electra',
    kind: 'shock',
    r: 2.2,
    active: 0.7,
    cool: 3,
    harm: 46,
    about:
      'У воды её зовут трещоткой. Воздух дрожит и пахнет снегом. Приняла болт, и три секунды мимо неё можно пройти.',
  },
  draught: {
    name: 'Долгий Сквозняк',
    sound: 'draught',
    kind: 'gravity',
    r: 3.4,
    active: 2.4,
    cool: 4,
    harm: 52,
    about:
      'По-речному омут. Сор и листья над травой ходят кругом. Потянуло за рукав, бегите сразу: две секунды у вас есть.',
  },
  stove: {
    name: 'Печка-Молчунья',
    sound: 'stove',
    kind: 'burn',
    r: 2.4,
    active: 2.2,
    cool: 3,
    harm: 34,
    about:
      'Трава ровная, сухая, и роса на ней не лежит. Дождь до земли не доходит. Летом в такие круги забредают телята.',
  },
  orchard: {
    name: 'Кислый Сад',
    sound: 'orchard',
    kind: 'chem',
    continuous: true,
    r: 3,
    active: 0,
    cool: 0,
    harm: 9,
    about:
      'Зеленоватый пар, пахнет падалицей. Стоит над старыми садами. Пройти можно быстро, задержав дыхание. Резина помогает.',
  },
  echo: {
    name: 'Чужое Эхо',
    sound: 'echo',
    kind: 'shock',
    r: 5,
    active: 4,
    cool: 12,
    harm: 0,
    about:
      'Шаг отдаётся позже, чем надо, и не ваш. Само оно не ранит. На него приходят звери: слышно за семьдесят метров.',
  },
  clock: {
    name: 'Вчерашний Луг',
    sound: 'clock',
    kind: 'gravity',
    r: 2.6,
    active: 0.6,
    cool: 10,
    harm: 5,
    about:
      'Свет над травой вчерашний. Ступишь, и окажешься там, где был четверть минуты назад. Охотники уходят так от химеры.',
  },
  lift: {
    name: 'Добрый Лифт',
    sound: 'lift',
    kind: 'gravity',
    r: 1.6,
    active: 2.6,
    cool: 6,
    harm: 0,
    about: 'Пух и паутина над ней стоят столбом. Поднимает до верхушек и отпускает. Кости ломает не она, а земля.',
  },
};

/**
 * Fields that are not shifting keep their anomalies through an emission, but their artifacts are
 * still replenished.
 */
const isShifting = (field: Field) => !field.noRespawn && !field.fixedMarker;

// ── Where they lie ──

/** The same land, field and number of emissions give the same spots, whatever was played between. */
const chanceFor = (game: Game, field: Field, count: number, what: number): GameRandom => {
  // The last number keeps the two uses apart: 1 for anomalies, 2 for artifacts. Drawing more of
  // one therefore does not move the other.
  let seed = game.world.seed * 7919 + count * 104729 + what;
  // Mixes in the letters of the id, so that fields do not share their draws; imul keeps the
  // product within 32 bits.
  for (const letter of field.id) seed = Math.imul(seed, 31) + letter.codePointAt(0)!;
  return makeRandom(seed);
};

/**
 * The place of the field has to exist, which both callers' callers check beforehand. After 30
 * failed tries it gives up, and the field gets one thing fewer.
 */
function spotIn(game: Game, field: Field, random: GameRandom): { x: number; y: number } | undefined {
  const { world } = game;
  const place = world.places[field.place]!;
  const [cx, cy] = [place.x + field.dx, place.y + field.dy];
  for (let tries = 0; tries < 30; tries++) {
    const angle = random.range(0, Math.PI * 2);
    // The root spreads spots evenly over the area. Half the radius encloses a quarter of the
    // circle, and a draw of 0.25 does give half the radius.
    const far = Math.sqrt(random()) * field.r;
    const [x, y] = [cx + Math.cos(angle) * far, cy + Math.sin(angle) * far];
    // Keeps off ground one cannot walk, water deeper than 0.6 metres, and a margin of 1.5 around
    // structures.
    if (!world.walkable(x, y) || world.waterAt(x, y) > 0.6 || world.blockedByStructure(x, y, 1.5)) continue;
    return { x, y };
  }
  return undefined;
}

/** Nothing wakes where the story makes people stand. */
const isKeptFree = (game: Game, x: number, y: number) =>
  game.usables.some((one) => Math.hypot(one.x - x, one.y - y) < 5) ||
  Object.entries(game.world.markers).some(
    ([name, spot]) => !name.startsWith('stash_') && Math.hypot(spot.x - x, spot.y - y) < 4,
  );

export function populateField(game: Game, field: Field, count: number): void {
  const random = chanceFor(game, field, count, 1);
  const made: Anomaly[] = [];
  for (let one = 0; one < field.n; one++) {
    // Types take turns: five anomalies of two types make three of the first and two of the second.
    const type = field.types[one % field.types.length]!;
    const { r } = ANOMALIES[type];
    const spot = field.fixedMarker && one === 0 ? game.world.markers[field.fixedMarker] : spotIn(game, field, random);
    // Between the rims of two there remain 1.4 metres to pass through: two electras lie at least
    // 2.2 + 2.2 + 1.4 = 5.8 apart. Only those of this field are compared, and a spot that fails is
    // dropped, not drawn again.
    if (!spot || made.some((other) => away(other, spot) < other.r + r + 1.4)) continue;
    // A field with a fixed marker is exempt, or its own marker would rule out the anomaly that
    // belongs on it.
    if (!field.fixedMarker && isKeptFree(game, spot.x, spot.y)) continue;
    const { x, y } = spot;
    made.push({
      type,
      field: field.id,
      x,
      y,
      z: game.world.groundAt(x, y, game.world.heightAt(x, y) + 0.5).h,
      r,
      state: 'idle',
      t: 0,
    });
  }
  game.anomalies.push(...made);
}

export function spawnFieldArtifacts(game: Game, field: Field, isInitial: boolean): void {
  const count = game.emission.count;
  const random = chanceFor(game, field, count, 2);
  const lying = game.artifacts.filter((one) => one.field === field.id && !one.taken).length;
  // Tops up and does not add: where three are due later and one still lies there, two are made.
  // The hero gains nothing by leaving them.
  const wanted = Math.max(0, (isInitial ? field.first : field.later) - lying);
  for (let one = 0; one < wanted; one++) {
    const spot = spotIn(game, field, random);
    const id = random.pick(field.arts);
    if (!spot) continue;
    // The id comes from the counter that actors use too, and the height leaves it 0.35 above the
    // land.
    game.artifacts.push({
      uid: game.uid++,
      id,
      field: field.id,
      ...spot,
      z: game.world.heightAt(spot.x, spot.y) + 0.35,
      taken: false,
    });
  }
}

export function initFields(game: Game): void {
  for (const field of FIELDS) {
    // spotIn reads the place without asking, so fields this land does not have must be left out
    // here.
    if (!game.world.places[field.place]) continue;
    populateField(game, field, 0);
    spawnFieldArtifacts(game, field, true);
  }
}

/** After an emission nothing lies where it lay. */
export function layFieldsAnew(game: Game): void {
  // Expects emission.count to be raised already. With the old count the seed would be the same,
  // and so would the spots drawn.
  const known = FIELDS.filter(({ place }) => game.world.places[place]);
  const shifting = new Set(known.filter(isShifting).map(({ id }) => id));
  // The old ones must go before populateField appends the new, or both would lie there.
  game.anomalies = game.anomalies.filter(({ field }) => !shifting.has(field));
  for (const field of known) if (shifting.has(field.id)) populateField(game, field, game.emission.count);
  // Drops only the records of what was taken; artifacts still lying there stay and count against
  // the number due.
  game.artifacts = game.artifacts.filter(({ taken }) => !taken);
  for (const field of known) spawnFieldArtifacts(game, field, false);
}

// ── What they do ──

export function triggerAnomaly(game: Game, anomaly: Anomaly, _by: 'player' | Actor | null): void {
  const { continuous, sound } = ANOMALIES[anomaly.type];
  // Only an idle one wakes. Whatever enters while it is active or cooling does not start its time
  // again, which is why a bolt buys a way past.
  if (continuous || anomaly.state !== 'idle') return;
  anomaly.state = 'active';
  anomaly.t = 0;
  game.sound(`anom_${sound}`, anomaly.x, anomaly.y, anomaly.z + 0.5, 1);
  learn(game, `anom_${anomaly.type}`);
}

export function learn(game: Game, id: string): void {
  // The set remembers what is known, so each entry is announced once however often this is called.
  if (game.encyclopedia.has(id)) return;
  game.encyclopedia.add(id);
  game.emit({ type: 'encyclopedia', id });
}

/**
 * As much of a hero or an actor as act needs, so that both can be passed to it and moved in place.
 */
interface Somebody {
  x: number;
  y: number;
  z: number;
  vx: number;
  vy: number;
}

/**
 * Works for one step on one who is inside. The callback hides whether armour and anger of an actor
 * or the harm of the hero applies.
 */
function act(game: Game, anomaly: Anomaly, who: Somebody, hurt: (amount: number) => void, isPlayer: boolean) {
  const def = ANOMALIES[anomaly.type];
  const far = away(anomaly, who);
  // Waking sets t to 0 and the next update adds DT before coming here, so the first step sees one
  // DT and the second two. Half a step of slack guards against rounding.
  const isFirst = anomaly.t <= DT * 1.5;
  // Strongest in the middle: the orchard's 9 becomes 11.7 a second at the centre and 2.7 at the
  // rim. Since far is below the radius, the factor stays positive.
  if (def.continuous) return hurt(def.harm * DT * (1.3 - far / anomaly.r));
  // Whoever comes in after the first step of the discharge is not hurt by it.
  if (anomaly.type === 'electra') return isFirst ? hurt(def.harm) : undefined;
  if (anomaly.type === 'stove') return hurt(def.harm * DT);
  if (anomaly.type === 'draught') {
    // Grows with time, from 2.2 metres a second to nearly 8 at the end, so an early start gets one
    // out and a late one may not.
    const pull = (2.2 + anomaly.t * 2.4) * DT;
    // Keeps the division sound at the very centre and lets the pull fade over the last 0.2 metres.
    const way = Math.max(0.2, far);
    game.world.move(who, ((anomaly.x - who.x) / way) * pull, ((anomaly.y - who.y) / way) * pull);
    // Harm comes only at the close, and only within 2.2 metres of the centre, though the pull
    // reaches out to 3.4.
    if (anomaly.t + DT >= def.active && far < 2.2) hurt(def.harm);
    return;
  }
  if (anomaly.type === 'lift' && isPlayer) {
    // Set anew in each step inside, so he rises steadily until it ends or he leaves. Clearing
    // ground takes his feet off the land.
    game.player.vz = 4.4;
    game.player.ground = false;
    return;
  }
  if (anomaly.type === 'clock' && isPlayer && isFirst) {
    hurt(def.harm);
    // Takes the first entry of the trail. While that is empty he is hurt but stays where he is.
    const [before] = game.trail;
    if (!before) return;
    // Speed is cleared as well, or he would go on running from the place he is put back to.
    Object.assign(game.player, { x: before[0], y: before[1], z: before[2], vx: 0, vy: 0, vz: 0 });
    game.msg('Та же трава. Ваши следы ведут сюда, и они ещё полны воды.', '#c8c0a0');
  }
}

const near = 90;
/** The bus is all iron: it answers wherever a bolt knocks. */
const hull = 6.5;

export function updateAnomalies(game: Game): void {
  const { player } = game;
  for (const anomaly of game.anomalies) {
    // Far from the hero an anomaly rests, in whatever state it was, and harms nobody. A leftover t
    // does not matter, since waking sets it to 0.
    if (Math.abs(anomaly.x - player.x) > near || Math.abs(anomaly.y - player.y) > near) {
      anomaly.state = 'idle';
      continue;
    }
    const def = ANOMALIES[anomaly.type];
    anomaly.t += DT;
    // An upright cylinder around it. The lift needs 11 metres of height, or it would let go of the
    // hero soon after raising him.
    const isIn = (one: { x: number; y: number; z: number }) =>
      away(one, anomaly) < anomaly.r && Math.abs(one.z - anomaly.z) < (anomaly.type === 'lift' ? 11 : 2.6);
    if (anomaly.state === 'idle' && !def.continuous) {
      // Anything in flight wakes it, grenades as well as bolts.
      const flying = game.projectiles.find(
        (one) => isIn(one) || (anomaly.field === 'bus' && away(one, anomaly) < hull),
      );
      if (flying) {
        triggerAnomaly(game, anomaly, 'player');
        burst(game, [flying.x, flying.y, flying.z], particlesOf[anomaly.type], 16, 3);
        // A bolt that did its work is gone within 0.15 seconds, while a grenade keeps its fuse.
        if (flying.kind === 'bolt') flying.life = Math.min(flying.life, 0.15);
      } else if (!game.dead && isIn(player)) triggerAnomaly(game, anomaly, 'player');
      else if (game.tickN % 6 === 0) {
        const walker = game.near.find((actor) => !actor.dead && !actor.static && isIn(actor));
        if (walker) triggerAnomaly(game, anomaly, walker);
      }
      // One that has just woken begins its work in the next step, where isFirst then holds.
      continue;
    }
    if (anomaly.state === 'active' || def.continuous) {
      if (!game.dead && isIn(player)) {
        // A continuous one does not pass through triggerAnomaly, so it becomes known by standing
        // in it.
        if (def.continuous) learn(game, `anom_${anomaly.type}`);
        act(game, anomaly, player, (amount) => harmPlayer(game, amount, def.kind, null), true);
      }
      for (const actor of game.near)
        if (!actor.dead && !actor.static && isIn(actor))
          act(game, anomaly, actor, (amount) => damageActor(game, actor, { amount, kind: def.kind, by: null }), false);
      // Sounds once, as if the hero had made it: beasts within 45 metres of the echo may go for
      // him directly, others remember the spot.
      if (anomaly.type === 'echo' && anomaly.t <= DT * 1.5) noise(game, anomaly.x, anomaly.y, 70, 'player');
      if (game.tickN % 10 === 0 && anomaly.type !== 'clock')
        burst(game, [anomaly.x, anomaly.y, anomaly.z + 0.4], particlesOf[anomaly.type], 2, 1.5);
    }
    if (def.continuous) continue;
    // The time starts again with each state. An electra is active for 0.7 seconds and cools for 3,
    // so about 3.7 pass before it can wake again.
    if (anomaly.state === 'active' && anomaly.t >= def.active) Object.assign(anomaly, { state: 'cool', t: 0 });
    else if (anomaly.state === 'cool' && anomaly.t >= def.cool) Object.assign(anomaly, { state: 'idle', t: 0 });
  }
}
const particlesOf = {
  electra: 'spark',
  draught: 'dust',
  stove: 'fire',
  orchard: 'acid',
  echo: 'dust',
  clock: 'glow',
  lift: 'dust',
} as const;

// ── Artifacts ──

export function pickArtifact(game: Game, artifact: Artifact): void {
  // The record stays in the list, marked as taken, until the fields are laid anew; this keeps it
  // from being picked up twice.
  if (artifact.taken) return;
  artifact.taken = true;
  addItem(game, artifact.id);
  game.stats.artifacts++;
  game.sound2d('pickup_art');
  game.msg(`Найден артефакт: ${ARTIFACTS[artifact.id]!.name}`, '#a0e0ff');
  learn(game, `art_${artifact.id}`);
  game.emit({ type: 'artifact', id: artifact.id });
}

/** How near the detector in the hand is to something, from 0 to 1, and which way that lies. */
export function detect(game: Game): { signal: number; yaw: number; warns: boolean } {
  const { player } = game;
  const detector = player.detectorOut ? DETECTORS[inSlot(game, 'detector')?.id ?? ''] : undefined;
  const found = { signal: 0, yaw: 0, warns: false };
  if (!detector) return found;
  // Keeps the strongest signal so far. At 5 metres with a range of 20 it is 0.75; beyond the range
  // it is negative and loses to the 0 at the start. A range of 0 means the detector is deaf to
  // that kind.
  const see = (one: { x: number; y: number }, range: number, warns: boolean) => {
    const signal = 1 - away(one, player) / range;
    if (range > 0 && signal > found.signal)
      Object.assign(found, { signal, warns, yaw: Math.atan2(one.y - player.y, one.x - player.x) });
  };
  for (const one of game.artifacts) if (!one.taken) see(one, detector.artifacts, false);
  // Anomalies are heard only when no artifact answers, and at half the listed range, so a warning
  // does not drown out a find.
  if (!found.signal) for (const one of game.anomalies) see(one, (detector.heard[one.type] ?? 0) * 0.5, true);
  return found;
}

/** Without a detector one sees an artifact only from close by. */
export const isSeen = (game: Game, artifact: Artifact): boolean => {
  // Here it matters only that a detector is out, not which one or how far it hears.
  const far = away(artifact, game.player);
  return !artifact.taken && far < (game.player.detectorOut ? 12 : 2.5);
};
