/*
 * Carries events from the rules to the player's eyes and ears: floating numbers, effects, sounds,
 * chat lines, banners and pings. tellEvents empties the game's queue and hands each event to the
 * entry in tellers named by its type. Most tellers first ask whether the event concerns the player
 * or is visible to the viewing team, so that nothing hidden is given away. Nothing here changes
 * the game except the swap of its queue.
 */
import type { Game } from '../rules/game.ts';
import { slotVisible } from '../rules/query.ts';
import type { GameEvent, Unit } from '../rules/types.ts';
import { HEROES } from '../tables/heroes.ts';
import { ITEMS } from '../tables/items.ts';
import { announcements, battleCries, messages, type TextKey } from '../tables/texts.ts';
import { RUNES } from '../tables/units.ts';
import type { UI } from '../ui.ts';
import { effectSeconds } from '../view/effects.ts';
import { teamColours, W } from '../view/renderer.ts';
import { onVictory } from './ending.ts';

const nameOf = (ui: UI, unit: Unit) => ui.words.say(unit.def.name);

/** Turns what the rules tell into pictures, sounds and words. */
export function tellEvents(ui: UI, game: Game): void {
  const { events } = game;
  // The queue is replaced before any teller runs, so an event raised meanwhile waits for the next
  // call instead of lengthening this loop or being lost.
  game.events = [];
  // An event type without a teller is passed over silently.
  for (const event of events) tellers[event.type]?.(ui, game, event);
}

/**
 * A viewer without a side sees everything, and so does everybody once there is a winner.
 */
const isSeen = (ui: UI, game: Game, x: number, y: number) => {
  const team = ui.viewTeam();
  return team < 0 || game.winner >= 0 || slotVisible(game, team, x, y);
};

function float(ui: UI, unit: Unit, text: string, color: string, big = false): void {
  // Many small hits at once are one number, or nobody could read any.
  const last = ui.R.floats.findLast((one) => one.unit === unit && one.color === color && one.t < 0.35);
  // Only digits and plus signs may merge, so words and crits such as "120!" stand alone. "40"
  // followed by "25" becomes "65", and "+12" followed by "+5" becomes "+17". The older number
  // keeps its age, so a steady stream of hits still starts a new one after 0.35.
  if (last && /^[+\d]+$/.test(text + last.text)) {
    const sum = Number(last.text) + Number(text);
    last.text = text.startsWith('+') ? `+${sum}` : String(sum);
    return;
  }
  const [x, y] = ui.R.seen(unit);
  // dx spreads neighbours sideways between -12 and 12: with 0, 1, 2 and 3 floats present it is
  // -12, -5, 2 and 9.
  ui.R.floats.push({ text, x, y, t: 0, color, big, unit, dx: ((ui.R.floats.length * 7) % 25) - 12 });
}

/** What happens to somebody's body is seen on it; what covers ground lies where it burns. */
function seenAt(ui: UI, game: Game, x: number, y: number): [number, number] {
  // The event has only a position, so the body is found by nearness: the first unit that is no
  // structure within 12 on both axes. Without one, the point stays where it is.
  const body = game.units.find((one) => !one.structure && Math.abs(one.x - x) < 12 && Math.abs(one.y - y) < 12);
  const [asideX, asideY] = body ? ui.R.asideOf(body) : [0, 0];
  return [x + asideX, y + asideY];
}

/**
 * {0} takes the first value, {1} the second, and a missing value leaves nothing. The replacement
 * is a function, so a dollar sign in a name is kept literally.
 */
const fill = (text: string, ...values: string[]) => text.replace(/\{(\d)\}/g, (_, at) => values[Number(at)] ?? '');

type Teller = (ui: UI, game: Game, event: GameEvent) => void;
/**
 * Keys are event types. Fields of an event are loosely typed, hence the conversions and casts in
 * the entries.
 */
const tellers: Readonly<Record<string, Teller>> = {
  sfx: (ui, game, event) => {
    const { unit } = event;
    const [name, x, y] = [String(event.name), Number(event.x), Number(event.y)];
    if (event.local && unit !== ui.player) return;
    // These sounds have no place: they play at a fixed level, whatever the camera shows.
    if (event.global || event.local) {
      ui.audio.play(name, { level: 0.7 });
      return;
    }
    if (!isSeen(ui, game, x, y)) return;
    // Offset from the middle of the view in screen pixels; sounds well beyond the edges are
    // dropped.
    const [px, py] = [ui.R.sx(x, y) - W / 2, ui.R.sy(x, y) - 240];
    if (Math.abs(px) > 620 || Math.abs(py) > 460) return;
    const isOwn = unit === ui.player;
    // Height counts 1.6 times, and the player's own sounds come much nearer than others. An offset
    // of (100, 50) measures about 128, which becomes 26 for his own and 388 for anybody else's.
    ui.audio.play(name, { distance: Math.hypot(px, py * 1.6) * (isOwn ? 0.2 : 1) + (isOwn ? 0 : 260), side: px / 500 });
  },
  fx: (ui, game, event) => {
    const { kind, x, y } = event as unknown as { kind: string; x: number; y: number };
    const dur = effectSeconds(kind);
    if (!dur || !isSeen(ui, game, x, y)) return;
    // An effect with a radius above 100 covers ground and stays put; a smaller one moves with the
    // body standing there.
    const [fromX, fromY] = Number(event.r ?? 0) > 100 ? [x, y] : seenAt(ui, game, x, y);
    const [x2, y2] = event.x2 === undefined ? [] : seenAt(ui, game, Number(event.x2), Number(event.y2));
    const t = typeof event.t === 'number' ? event.t : dur;
    // The event's own t is how long the effect lasts, while t in the list is its age. The spread
    // must come first, so that age 0 and the shifted positions win.
    ui.R.fx.push({ ...event, kind, x: fromX, y: fromY, x2, y2, t: 0, dur: t });
  },
  dmg: (ui, game, event) => {
    const { unit, src, amt, kind } = event as unknown as { unit: Unit; src?: Unit; amt: number; kind: string };
    // Damage by units the player owns counts as his own.
    const isOwn = src === ui.player || src?.ownerU === ui.player;
    // Hits under 8 are not shown, nor are fights the player has no part in.
    if (!ui.options.values.dmgnums || !ui.player || (!isOwn && unit !== ui.player) || amt < 8) return;
    if (!game.shows(ui.viewTeam(), unit)) return;
    // The colour also decides what float may add up, so damage taken, magical, pure and other
    // damage stay separate sums.
    float(
      ui,
      unit,
      String(Math.round(amt)),
      unit === ui.player ? '#ff7060' : kind === 'mag' ? '#90c0ff' : kind === 'pure' ? '#ffe0ff' : '#ffffff',
    );
  },
  cast: (ui, game, { unit, key }) => {
    const id = unit?.heroId ?? '';
    const cry = battleCries[id];
    // Only the fourth ability, index 3, has a battle cry.
    if (!unit || !cry || HEROES[id]?.abilities[3]?.key !== key || !game.shows(ui.viewTeam(), unit)) return;
    const [x, y] = ui.R.seen(unit);
    ui.R.floats.push({ text: ui.words.say(cry), x, y, t: 0, dur: 2, color: '#ffd84a', big: true, unit });
  },
  crit: (ui, game, { unit, amt }) => {
    // The exclamation mark keeps float from merging a crit into other numbers.
    if (unit && game.shows(ui.viewTeam(), unit)) float(ui, unit, `${Math.round(Number(amt))}!`, '#ff5040', true);
  },
  heal: (ui, game, { unit, amt }) => {
    if (unit && ui.options.values.dmgnums && game.shows(ui.viewTeam(), unit))
      float(ui, unit, `+${Math.round(Number(amt))}`, '#70ff80');
  },
  miss: (ui, game, { unit }) => {
    if (unit && unit.kind === 'hero' && game.shows(ui.viewTeam(), unit))
      float(ui, unit, ui.words.say(['мимо', 'missed']), '#d0d0d0');
  },
  gold: (ui, _game, { unit, x, y, amt }) => {
    if (unit !== ui.player) return;
    // Pushed directly and without a unit: it stays at the place given by the event, and float
    // never adds to it.
    ui.R.floats.push({
      text: `+${String(amt)}`,
      x: Number(x),
      y: Number(y),
      t: 0,
      color: '#ffd84a',
      big: Number(amt) > 90,
    });
    ui.audio.play('gold');
  },
  deny: (ui, _game, { unit, x, y }) => {
    if (unit !== ui.player) return;
    ui.R.floats.push({ text: '!', x: Number(x), y: Number(y), t: 0, color: '#c080ff', big: true });
    ui.audio.play('deny');
  },
  levelup: (ui, game, { unit }) => {
    if (!unit || !game.shows(ui.viewTeam(), unit)) return;
    ui.R.fx.push({ kind: 'levelup', t: 0, dur: 1, x: unit.x, y: unit.y, unit });
  },
  fail: (ui, _game, { unit, key }) => {
    if (unit === ui.player) ui.refuse(key as TextKey);
  },
  chat: (ui, _game, { unit, text, pair, team }) => {
    // The other team's lines are hidden, except those beginning with gg in either alphabet. A pair
    // turned into a string begins with its first language, so that one is tested. Without a
    // player, everything is heard.
    if (!unit || (ui.player && team !== ui.player.team && !/^(gg|гг)/.test(String(pair ?? text)))) return;
    const words = pair ? ui.words.say(pair as readonly [string, string]) : String(text);
    ui.chat.push({ from: unit.name, text: words, color: teamColours[unit.team as 0 | 1].name });
  },
  msg: (ui, _game, { key, team, unit, text }) => {
    const line = messages[String(key)];
    if (!line) return;
    // {0} is the unit's name or, without a unit, the team's name; {1} is the extra text. The empty
    // sender makes drawTalk leave out the name.
    ui.chat.push({
      from: '',
      sys: true,
      text: fill(ui.words.say(line), unit ? nameOf(ui, unit) : ui.teamName((team ?? 0) as 0 | 1), String(text ?? '')),
    });
  },
  announce: (ui, _game, { key, unit }) => {
    // News of the donkey reaches only its own team, or a viewer without a player.
    if (key === 'donkey' && ui.player && unit?.team !== ui.player.team) return;
    const line = announcements[String(key)];
    if (!line) return;
    const text = fill(ui.words.say(line), unit?.kind === 'hero' ? nameOf(ui, unit) : '');
    ui.news.announce(text);
    if (key === 'first') ui.audio.play('first');
    if (key === 'horn' || key === 'first') ui.audio.speak(text);
  },
  kill: (ui, _game, event) => {
    const { unit, by, row, streak } = event as unknown as { unit: Unit; by?: Unit; row: number; streak: number };
    const victim = nameOf(ui, unit);
    const text = by ? `${nameOf(ui, by)} ⚔ ${victim}` : `${victim} ☠`;
    // Without a killer the colour is that of the team opposing the victim: a victim of team 0
    // gives team 1.
    ui.news.fall(text, teamColours[(by?.team ?? 1 - unit.team) as 0 | 1].name);
    if (by === ui.player || unit === ui.player) ui.audio.play('kill');
    // Several kills in a row outrank a streak, and both are capped: row 7 uses row5, while row 1
    // with streak 12 uses streak9. A count without a line in the table brings no banner.
    const line = row > 1 ? announcements[`row${Math.min(5, row)}`] : announcements[`streak${Math.min(9, streak)}`];
    if (!by || !line) return;
    const said = fill(ui.words.say(line), nameOf(ui, by));
    ui.news.announce(said, teamColours[by.team as 0 | 1].name);
    // The voice is kept for the greater feats: from the third kill in a row or the fifth of a
    // streak.
    if (row > 2 || streak > 4) ui.audio.speak(said);
  },
  building: (ui, _game, { unit }) => {
    if (!unit || unit.kind === 'ancient') return;
    const isOwn = ui.player ? unit.team === ui.player.team : false;
    // Gives raxOwn, raxTheirs, towerOwn or towerTheirs, all of which must exist in the table.
    // Every kind but rax and the ancient counts as a tower.
    const line = announcements[`${unit.kind === 'rax' ? 'rax' : 'tower'}${isOwn ? 'Own' : 'Theirs'}`]!;
    // Without a player there is no own side, so the banner is left out, but ping and sound remain.
    if (ui.player) ui.news.announce(ui.words.say(line), isOwn ? '#ff8070' : '#90ff90');
    ui.news.ping(unit.x, unit.y, isOwn ? '#ff5040' : '#80ff80');
    ui.audio.play(isOwn ? 'towerLost' : 'towerDown', { level: 0.4 });
  },
  rune: (ui, game, { unit, kind }) => {
    const rune = RUNES[String(kind)];
    if (!unit || !rune || !game.shows(ui.viewTeam(), unit)) return;
    // What the rune does is told only to the player who took it; its name floats over any visible
    // taker.
    if (unit === ui.player) ui.news.tell(`${ui.words.say(rune.name)}: ${ui.words.say(rune.does)}`, rune.color);
    float(ui, unit, ui.words.say(rune.name), rune.color, true);
  },
  scan: (ui, _game, { team, x, y, found }) => {
    if (team !== ui.player?.team) return;
    ui.audio.play('scan');
    ui.news.tell(
      ui.words.say(
        found ? ['Чу! Там кто-то есть!', 'Hark! Somebody is there!'] : ['Тихо. Ни души', 'Quiet. Not a soul'],
      ),
      found ? '#ff9080' : '#a0ffa0',
    );
    // The same colours as drawMini's scan rings: red for somebody found, green for nobody.
    ui.news.ping(Number(x), Number(y), found ? '#ff5040' : '#80ff80');
  },
  fed: (ui, _game, { unit }) => {
    if (unit === ui.player)
      ui.chat.push({
        from: ui.S('donkey'),
        text: ui.words.say(['Хрум! (Съел. Смотрит. Ещё есть?)', 'Munch! (All gone. He looks at you. Any more?)']),
        color: '#d8c8b0',
      });
  },
  delivered: (ui, _game, { unit }) => {
    if (unit !== ui.player) return;
    // Empty slots are falsy, so this is the last filled one; with no items, no name floats up.
    const what = unit?.items.findLast(Boolean);
    ui.chat.push({ from: ui.S('donkey'), text: ui.words.say(['И-а.', 'Hee-haw.']), color: '#d8c8b0' });
    if (what && unit) float(ui, unit, ui.words.say(ITEMS[what.id]!.name), '#ffe0a0');
  },
  mineClick: (ui, game, { unit }) => {
    if (unit && game.shows(ui.viewTeam(), unit)) ui.audio.play('mineClick');
  },
  buyback: (ui, _game, { unit }) => {
    if (unit) ui.news.fall(`${nameOf(ui, unit)} ${ui.words.say(['выкупился', 'bought himself back'])}`, '#ffe060');
  },
  respawn: (ui, _game, { unit }) => {
    // Brings the view back to the player's hero, wherever he was looking meanwhile.
    if (unit === ui.player && unit) ui.R.centerOn(unit.x, unit.y);
  },
  victory: (ui, game, { team }) => onVictory(ui, game, team ?? 0),
};
