import type { TextPair } from '#shell/texts.ts';
import { say } from '../rules/bots/talk.ts';
import type { Game } from '../rules/game.ts';
import type { GameEvent, Unit } from '../rules/types.ts';
import { hasSound } from '../sound.ts';
import { placeNames } from '../tables/places.ts';
import type { UI } from '../ui.ts';
import { HUD_Y, W, Z } from '../view/measures.ts';
import { recordResult } from './ending.ts';

const streaks: readonly (TextPair | undefined)[] = [
  undefined,
  undefined,
  undefined,
  ['{0} собирает аплодисменты', '{0} is collecting applause'],
  ['{0} уже на афише', '{0} is on the posters'],
  ['{0} требует отдельную гримёрку', '{0} demands a dressing room of one’s own'],
  ['{0} отменяет интервью', '{0} cancels interviews'],
  ['{0} ходит по улице в тёмных очках', '{0} wears dark glasses in the street'],
  ['{0} — легенда. Руками не трогать', '{0} is a legend. Please do not touch'],
];

const nameOf = (ui: UI, unit: Unit | undefined) =>
  !unit
    ? ui.lang === 'en'
      ? 'The house'
      : 'Театр'
    : unit.kind === 'champ'
      ? ui.R.L(unit.def.name)
      : unit.structure
        ? ui.lang === 'en'
          ? 'A tower'
          : 'Башня'
        : ui.lang === 'en'
          ? 'The crowd'
          : 'Толпа';

/** Of some things one hears more than of others, and of far ones nothing. */
function sound(ui: UI, name: string, x: number, y: number, who: number): void {
  if (!hasSound(name)) return;
  const [atX, atY] = ui.R.toWorld(W / 2, HUD_Y / 2);
  const away = Math.hypot(x - atX, y - atY);
  const isOwn = who === ui.player?.id;
  if (['coin', 'buy', 'sell', 'learn', 'levelup'].includes(name) && !isOwn) return;
  if (away > 1900 && !isOwn) return;
  ui.audio.play(name, {
    level: isOwn ? 0.8 : 0.42 * (1 - away / 2400),
    pan: Math.max(-0.7, Math.min(0.7, (x - atX) / 2000)),
    pitch: 0.95 + Math.random() * 0.1,
  });
}

type Of<Type extends GameEvent['type']> = Extract<GameEvent, { type: Type }>;

function heardKill(ui: UI, game: Game, { killer, victim, streak, first, helpers }: Of<'kill'>): void {
  ui.news.fall(killer?.kind === 'champ' ? killer.skinId : undefined, victim.skinId, victim.team);
  const [one, other] = [nameOf(ui, killer), nameOf(ui, victim)];
  const isOurs = killer && killer.team === ui.viewTeam;
  const color = isOurs ? '#90ff9c' : '#ff9080';
  const title = streaks[Math.min(streak, streaks.length - 1)];
  if (first)
    ui.news.announce(
      ui.lang === 'en' ? `${one} opens the season: ${other} is down` : `${one} открывает сезон: падает ${other}`,
      color,
    );
  else if (title && killer?.kind === 'champ') ui.news.announce(ui.R.L(title).replaceAll('{0}', one), color);
  else if (victim === ui.player)
    ui.news.announce(ui.lang === 'en' ? `${one} has outshone you` : `${one} вас затмевает`, '#ff9080');
  else if (killer === ui.player)
    ui.news.announce(ui.lang === 'en' ? `${other} leaves the stage` : `${other} покидает сцену`, color);
  if (killer === ui.player) ui.audio.play('feat');
  else if (victim === ui.player) ui.audio.play('ourLoss');
  const chance = Math.random();
  if (chance < 0.45 && killer) say(game, killer, 'kill', { isAll: Math.random() < 0.35 });
  else if (chance < 0.85) say(game, victim, 'death');
  const saved =
    killer &&
    game.champs.find(
      (friend) =>
        friend.team === killer.team &&
        friend !== killer &&
        !friend.dead &&
        friend.hp < friend.maxHp * 0.3 &&
        game.time - friend.lastChampDmgT < 4,
    );
  if (saved && Math.random() < 0.5 && !helpers.includes(saved)) say(game, saved, 'saved');
}

function heardStructure(ui: UI, game: Game, { unit, killer }: Of<'structure'>): void {
  const isOurs = unit.team === ui.viewTeam;
  const side = ui.S.sides[unit.team]!;
  const what: Readonly<Record<string, TextPair>> = {
    tower: ['{0}: башня упала', '{0}: a tower has fallen'],
    inhib: ['{0}: гримёрка разбита. Идут председатели!', '{0}: a dressing room is gone. Here come the chairmen!'],
    nexus: ['{0}: большой кристалл лопнул', '{0}: the great crystal has burst'],
  };
  ui.news.announce(ui.R.L(what[unit.kind]!).replace('{0}', side), isOurs ? '#ff9080' : '#90ff9c');
  ui.audio.play(isOurs ? 'ourLoss' : 'bell');
  const speakers = game.champs.filter((one) => one.team === ui.viewTeam && one.brain && !one.dead);
  const speaker =
    killer?.brain && killer.team === ui.viewTeam ? killer : speakers[Math.floor(Math.random() * speakers.length)];
  if (Math.random() < 0.6) say(game, speaker, isOurs ? 'lostTower' : 'tower');
}

const camps: Readonly<Record<string, TextPair>> = {
  dragon: ['{0}: дракон сезона побеждён', '{0} has beaten the dragon of the season'],
  vorgul: ['{0}: Воргул похвалил!', '{0} has been praised by Vorgul!'],
};

/** What the rules tell becomes pictures, sounds and words. */
export function hear(ui: UI, game: Game, event: GameEvent): void {
  const { R } = ui;
  switch (event.type) {
    case 'fx':
      R.addFx(event.kind, event.x, event.y, event.options);
      break;
    case 'sfx':
      sound(ui, event.name, event.x, event.y, event.who);
      break;
    case 'float': {
      const isOwn = event.who === ui.player?.id || ui.spectator;
      // Of what hits the player only what hurts is told: the rest would cover the picture.
      const isFelt =
        !!ui.player &&
        Math.hypot(event.x - ui.player.x, event.y - ui.player.y) < 80 &&
        Number.parseInt(event.text, 10) >= 25;
      if (!isOwn && !isFelt) break;
      const options = { colour: isOwn ? event.colour : '#ff6858', size: event.size, seconds: 0.95, vy: -34 };
      R.floats.text(event.text, event.x * Z + Math.random() * 22 - 11, event.y * Z - 58, options);
      break;
    }
    case 'kill':
      heardKill(ui, game, event);
      break;
    case 'structure':
      heardStructure(ui, game, event);
      break;
    case 'camp': {
      const text = camps[event.key];
      if (!text) break;
      ui.news.announce(
        R.L(text).replace('{0}', ui.S.sides[event.team]!),
        event.team === ui.viewTeam ? '#90ff9c' : '#ff9080',
      );
      ui.audio.play(event.team === ui.viewTeam ? 'feat' : 'ourLoss');
      break;
    }
    case 'chat': {
      const { unit, text, isAll } = event;
      if (!ui.spectator && unit.team !== ui.viewTeam && !isAll) break;
      ui.news.say(
        `${unit.name} (${R.L(unit.def.name)}): ${R.L(text)}`,
        unit.team === ui.viewTeam ? '#a8d8ff' : '#ffb8a8',
      );
      ui.audio.play('chat');
      break;
    }
    case 'sys':
      ui.news.remark(R.L(event.text));
      break;
    case 'vote':
      if (event.team === ui.player?.team) ui.audio.play('vote');
      break;
    case 'levelup':
      if (event.unit === ui.player?.id && ui.player.level === 2) ui.news.remark(ui.S.learnHint);
      break;
    case 'end': {
      const isWon = event.winner === ui.viewTeam;
      recordResult(ui, event.winner);
      // Wherever one stood: everybody sees the crystal burst.
      const heart = game.structs.find((one) => one.kind === 'nexus' && one.team !== event.winner)!;
      ui.camera.look(heart.x, heart.y);
      for (let burst = 0; burst < 8; burst++)
        ui.stage.life.after(burst * 380, () => {
          if (ui.g !== game) return;
          const [dx, dy] = [Math.cos(burst * 2.4) * 190, Math.sin(burst * 2.4) * 110 - 130];
          R.addFx(burst % 2 ? 'boom' : 'flash', heart.x + dx, heart.y + dy, { r: 150 + burst * 22 });
        });
      ui.close();
      ui.audio.music(isWon ? 'victory' : 'defeat');
      ui.audio.play(isWon ? 'victory' : 'defeat');
      for (const one of game.champs.filter(({ brain }) => brain).slice(0, 6))
        say(game, one, one.team === event.winner ? 'win' : 'loss', { isAll: true, isSure: true });
      break;
    }
    case 'disturbed':
      if (event.unit === ui.player?.id)
        ui.news.tell(
          ui.lang === 'en'
            ? 'Disturbed! One goes home where nobody hits.'
            : 'Помешали! Домой уходят оттуда, где не бьют.',
          '#ff9070',
        );
      break;
    case 'respawn':
    case 'recall':
      break;
  }
}

/** Where somebody is, as people call it. */
export function placeOf(ui: UI, { x, y }: { x: number; y: number }): string {
  const known = placeNames.find(({ at, r }) => Math.hypot(at[0] - x, at[1] - y) < r);
  return known ? ui.R.L(known.name) : '';
}

const calls: readonly (readonly [RegExp, string])[] = [
  [/дракон|dragon/i, 'dragon'],
  [/воргул|критик|vorgul|critic/i, 'vorgul'],
  [/мид|центр|mid/i, 'push:mid'],
  [/верх|топ|\btop/i, 'push:top'],
  [/низ|бот|\bbot/i, 'push:bot'],
];

/** Team-mates read the chat. Now and then they do what it says. */
export function heardWords(ui: UI, game: Game, text: string): void {
  const { player } = ui;
  if (!player) return;
  const mates = game.champs.filter((one) => one.team === player.team && one.brain);
  if (!mates.length) return;
  const mate = mates[Math.floor(Math.random() * mates.length)]!;
  const call = calls.find(
    ([word, key]) =>
      word.test(text) &&
      (key.startsWith('push:') || game.camps.some(({ def, alive }) => def.key === key && alive.length)),
  )?.[1];
  if (call) {
    game.calls[player.team] = { kind: call, until: game.time + 40 };
    say(game, mate, 'coming', { isSure: true });
  } else if (/назад|отход|back/i.test(text)) {
    for (const one of mates) one.brain!.retreatT = game.time + 4;
    say(game, mate, 'coming', { isSure: true });
  } else say(game, mate, 'answer', { isSure: true });
}
