import { icon, lookOf, pets, splash, sprites } from '../picture/looks.ts';
import { say } from '../rules/bots/talk.ts';
import { Game, type Seat } from '../rules/game.ts';
import { seatsFor } from '../rules/seats.ts';
import type { Unit } from '../rules/types.ts';
import { englishName } from '../tables/chat.ts';
import { ALL_SKINS, baseId } from '../tables/skins.ts';
import type { UI } from '../ui.ts';
import { Lesson } from './lesson.ts';

export function startMatch(ui: UI): void {
  const { cid, lane, spells, diff } = ui.pick;
  const skinId = ui.coll.skinOf(cid);
  const me: Seat = {
    cid,
    team: 0,
    lane: lane ?? lookOf(skinId).champ.lanes[0]!,
    name: ui.lang === 'en' ? 'You' : 'Вы',
    spells,
    isPlayer: true,
  };
  begin(ui, seatsFor(Math.random, [me]), diff);
}

export function watch(ui: UI): void {
  begin(ui, seatsFor(Math.random), 2);
}

export function startLesson(ui: UI): void {
  const lesson = new Lesson(ui);
  begin(ui, lesson.seats(), 0, lesson);
}

function begin(ui: UI, seats: readonly Seat[], diff: number, lesson?: Lesson): void {
  const dressed = seats.map((seat): Seat => {
    const others = ALL_SKINS.filter((skin) => skin.cid === seat.cid);
    const skinId = seat.isPlayer
      ? ui.coll.skinOf(seat.cid)
      : Math.random() < 0.55
        ? baseId(seat.cid)
        : others[Math.floor(Math.random() * others.length)]!.id;
    const name = ui.lang === 'en' ? englishName(seat.name) : seat.name;
    return { ...seat, name, skinId, lookFx: lookOf(skinId).fx };
  });
  ui.enter(new Game({ seats: dressed, random: Math.random, diff, isLesson: lesson !== undefined }), lesson);
  ui.prepareMatchArt();
}

export function prepareMatchArt(ui: UI): void {
  for (const { skinId, cid } of ui.g!.champs) {
    ui.queue(`m:${skinId}`, () => {
      sprites(skinId);
      if (cid === 'tessany') sprites(skinId, { rocket: true });
      pets(skinId);
    });
    ui.queue(`l:${skinId}`, () => void splash(skinId, 138, 172, 'tall'));
    const isOwn = skinId === ui.player?.skinId;
    ui.queue(`f:${skinId}${isOwn ? '!' : ''}`, () => {
      for (const size of isOwn ? [24, 32, 64] : [24, 32]) icon(skinId, size);
    });
  }
}

export function enterMatch(ui: UI): void {
  ui.turnTo('game');
  ui.clock.reset();
  ui.R.fx = [];
  ui.R.floats.list = [];
  ui.audio.music('match');
  ui.audio.play('gong');
  const company = ui.g!.champs.filter(({ brain, team }) => brain && team === ui.viewTeam);
  for (const one of company.slice(0, 3)) say(ui.g!, one, 'start');
  if (ui.player && !ui.lesson) sendToPost(ui, ui.player);
  const [x, y] = ui.player ? [ui.player.x, ui.player.y] : [7000, 7000];
  ui.R.centerOn(x, y);
  ui.stage.focus();
}

/** Who is new to it is told where he stands. */
function sendToPost(ui: UI, { team, def }: Unit): void {
  const lane = ui.pick.lane ?? def.lanes[0]!;
  const { structs, camps } = ui.g!;
  ui.news.remark(`${ui.S.yourPlace}: ${ui.S[lane]}.`);
  const post =
    ui.profile.wins + ui.profile.losses > 3
      ? undefined
      : lane === 'jungle'
        ? camps.find(({ def: { key }, side }) => key === 'blue' && side === team)
        : structs.find((one) => one.team === team && one.lane === lane && one.tier === 'outer');
  ui.expectAt(post);
}
