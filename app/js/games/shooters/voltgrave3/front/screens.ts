import type { Line } from '#kits/games/words.ts';
import { escape } from '#lib/escape.ts';
import { ARENAS, arenaOf, type MapId } from '../arenas/arenas.ts';
import type { Award, Team } from '../rules/records.ts';
import { standings } from '../rules/score.ts';
import { WEAPONS } from '../rules/tables.ts';
import { BOTS, type BotKey, botKeys } from '../texts/cast.ts';
import { INTERVIEWS } from '../texts/interviews.ts';
import { difficulties, sideOf, TIERS } from '../texts/tiers.ts';
import { awardNames, crosshairs } from '../view/signs.ts';
import { logo } from './logo.ts';
import type { Menu, Screen } from './menu.ts';
import { planOf } from './plan.ts';
import { isOpen, isTierWon, isWon, type MatchResult, matchName } from './progress.ts';
import { texts as t } from './texts.ts';
import type { UI } from './ui.ts';

/** What each screen of the menu consists of. Every text that stands in it is made safe. */
export class Screens {
  private readonly menu: Menu;

  constructor(menu: Menu) {
    this.menu = menu;
  }

  private get ui(): UI {
    return this.menu.ui;
  }

  private say(line: Line): string {
    return escape(this.ui.stage.words.say(line));
  }

  describe(model: BotKey): string {
    const { name, tag } = BOTS[model];
    return `${escape(name.toUpperCase())}<small>${this.say(tag)}</small>`;
  }

  private item(label: Line, attributes: string, className = 'vlt-item'): string {
    return `<button type="button" class="${className}" ${attributes}>${this.say(label)}</button>`;
  }

  private head(title: Line): string {
    return `<header class="vlt-head"><h2>${this.say(title)}</h2></header>`;
  }

  private foot(...buttons: string[]): string {
    return `<footer class="vlt-foot">${this.item(t.back, 'data-back', 'vlt-btn')}<i></i>${buttons.join('')}</footer>`;
  }

  private shot(map: MapId, inside = ''): string {
    const shot = this.menu.backdrop.shots.get(map) ?? planOf(map);
    return `<span class="vlt-shot" data-shot="${map}" style="background-image:url('${escape(shot)}')">${inside}</span>`;
  }

  private face(bot: BotKey): string {
    const portrait = this.menu.backdrop.portraits.get(bot);
    const title = escape(BOTS[bot].name);
    return portrait
      ? `<img class="vlt-face" src="${escape(portrait)}" alt="${title}" title="${title}">`
      : `<i class="vlt-face"></i>`;
  }

  readonly all: Readonly<Record<Screen, (arg: unknown) => string>> = {
    main: () => {
      const model = botKeys[Math.floor(this.menu.backdrop.time / 9) % botKeys.length]!;
      return `<div class="vlt-column">${logo}<nav>
        ${this.item(t.sp, 'data-go="sp" data-first')}${this.item(t.skirmish, 'data-go="skirmish"')}
        ${this.item(t.servers, 'data-go="servers"')}${this.item(t.arenas, 'data-go="arenas"')}
        ${this.item(t.setup, 'data-go="setup"')}${this.item(t.demos, 'data-go="demos"')}
        ${this.item(t.options, 'data-do="options"')}${this.ui.stage.host.onExit ? this.item(t.exit, 'data-do="exit"') : ''}
        </nav></div><div class="vlt-stand"><div class="vlt-hole" data-person="${model}"></div><p class="vlt-mdesc">${this.describe(model)}</p></div>`;
    },
    sp: () => this.tiers(),
    skirmish: () => this.skirmish(),
    servers: () => {
      const rows = this.menu.servers().map(({ name, map, gt, n, max, ping, mod }, at) => {
        const kind = this.say(gt === 'tourney' ? t.duel : gt === 'team' ? t.teams : t.everyone);
        return `<button type="button" class="vlt-row" data-do="join:${at}"><b>${escape(name)}</b><span>${this.say(arenaOf(map).name)}</span>
          <span>${kind}${mod === 'instagib' ? ' · instagib' : ''}</span><span>${n}/${max}</span><span class="vlt-ping${ping > 200 ? ' is-far' : ''}">${ping}</span></button>`;
      });
      return `${this.head(t.servers)}<div class="vlt-table"><div class="vlt-row is-head"><b>${this.say(t.server)}</b><span>${this.say(t.map)}</span>
        <span>${this.say(t.rules)}</span><span>${this.say(t.players)}</span><span>${this.say(t.ping)}</span></div>${rows.join('')}</div>
        ${this.foot(this.item(t.refresh, 'data-do="refresh"', 'vlt-btn'))}`;
    },
    arenas: () => {
      const cards = ARENAS.map(
        ({ map, name, about }) =>
          `<button type="button" class="vlt-shotwrap" data-do="fly:${map}">${this.shot(map)}<b>${this.say(name)}</b><small>${this.say(about)}</small></button>`,
      );
      return `${this.head(t.arenas)}<div class="vlt-grid">${cards.join('')}</div>${this.foot()}`;
    },
    setup: () => {
      const { model, name, crosshair } = this.ui.o;
      const faces = botKeys.map(
        (bot) =>
          `<button type="button" class="vlt-pick${bot === model ? ' sel' : ''}" data-model="${bot}"${bot === model ? ' data-first' : ''} aria-label="${escape(BOTS[bot].name)}">${this.face(bot)}</button>`,
      );
      const crosses = Array.from(
        { length: crosshairs + 1 },
        (_, at) =>
          `<button type="button" class="vlt-pick${at === crosshair ? ' sel' : ''}" data-do="cross:${at}" aria-label="${at}"><canvas data-cross="${at}" width="40" height="40"></canvas></button>`,
      );
      return `${this.head(t.setup)}<div class="vlt-two"><div class="vlt-panel"><label>${this.say(t.name)}<input name="name" maxlength="20" value="${escape(name || this.ui.playerName)}"></label>
        <div class="vlt-faces">${faces.join('')}</div><p>${this.say(t.crosshair)}</p><div class="vlt-faces">${crosses.join('')}</div></div>
        <div class="vlt-stand"><div class="vlt-hole" data-person="${model}"></div><p class="vlt-mdesc">${this.describe(model)}</p></div></div>${this.foot()}`;
    },
    demos: () => {
      const list = [...this.ui.demos.list]
        .filter(({ isDamaged }) => !isDamaged)
        .sort((one, other) => other.time - one.time);
      const rows = list.map(({ slot, name, time }) => {
        const when = new Date(time).toLocaleString(this.ui.stage.words.language, {
          dateStyle: 'short',
          timeStyle: 'short',
        });
        return `<div class="vlt-row is-demo"><b>${escape(name)}</b><span>${escape(when)}</span>${this.item(t.watch, `data-do="demo:${slot}"`, 'vlt-btn')}${this.item(t.remove, `data-do="forget:${slot}"`, 'vlt-btn')}</div>`;
      });
      return `${this.head(t.demos)}<div class="vlt-table">${rows.join('') || `<p class="vlt-empty">${this.say(t.noDemos)}</p>`}</div>${this.foot()}`;
    },
    results: (arg) => this.results(arg as MatchResult),
    paused: () => `<div class="vlt-column is-small">${logo}<nav>
      ${this.item(t.resume, 'data-do="resume" data-first')}${this.item(t.options, 'data-do="options"')}
      ${this.item(t.keys, 'data-do="keys"')}${this.item(t.restart, 'data-do="restart"')}${this.item(t.leave, 'data-do="leave"')}</nav></div>`,
  };

  private tiers(): string {
    const { progress, o } = this.ui;
    const tier = TIERS[this.menu.selTier - 1]!;
    const tabs = TIERS.map(({ name }, at) => {
      const isFree = isOpen(progress, at + 1, 1);
      const state = `${at + 1 === this.menu.selTier ? ' sel' : ''}${isTierWon(progress, at + 1) ? ' is-won' : ''}`;
      return `<button type="button" class="vlt-tab${state}" data-do="tier:${at + 1}"${isFree ? '' : ' disabled'}>${at + 1}. ${this.say(isFree ? name : t.locked)}</button>`;
    });
    const cards = tier.matches.map(({ map, gametype, fraglimit, bots }, at) => {
      const match = at + 1;
      const isFree = isOpen(progress, this.menu.selTier, match);
      const stars = '★'.repeat(progress.won[matchName(this.menu.selTier, match)] ?? 0);
      const kind = gametype === 'ffa' ? '' : ` · ${this.say(gametype === 'team' ? t.teams : t.duel)}`;
      return `<button type="button" class="vlt-shotwrap${match === this.menu.selMatch ? ' sel' : ''}${isWon(progress, this.menu.selTier, match) ? ' is-won' : ''}" data-do="match:${match}"${isFree ? '' : ' disabled'}>
        ${this.shot(map, `<em>${stars}</em>`)}<b>${this.say(arenaOf(map).name)}</b><small>${this.say(t.limit)}: ${fraglimit}${kind}</small><span class="vlt-row-faces">${bots
          .slice(0, 7)
          .map((bot) => this.face(bot))
          .join('')}</span></button>`;
    });
    const skills = difficulties.map(
      (name, at) =>
        `<button type="button" class="vlt-skill${at + 1 === o.skill ? ' sel' : ''}" data-do="skill:${at + 1}">${this.say(name)}</button>`,
    );
    const chosen = tier.matches[this.menu.selMatch - 1]!;
    const foes = chosen.bots.map((bot, at) => ({ bot, team: chosen.gametype === 'team' ? sideOf(at) : undefined }));
    return `${this.head(t.sp)}<div class="vlt-tabs">${tabs.join('')}</div><p class="vlt-rumour">${this.say(tier.rumour)}</p><div class="vlt-grid is-four">${cards.join('')}</div>
      <p class="vlt-hint">${this.say(chosen.hint)}</p>${this.lineup(foes)}<p class="vlt-caption">${this.say(t.skill)}</p><div class="vlt-skills">${skills.join('')}</div>
      ${this.foot(this.item(t.fight, `data-do="fight" data-first${isOpen(progress, this.menu.selTier, this.menu.selMatch) ? '' : ' disabled'}`, 'vlt-btn is-main'))}`;
  }

  /** People in person, with their names below. */
  private lineup(people: readonly { bot: BotKey; name?: string; team?: Team | undefined }[]): string {
    const all = people.map(({ bot, name, team = '' }) => {
      const called = name
        ? `<b>${escape(name)}</b>`
        : `<b>${escape(BOTS[bot].name)}</b><small>${this.say(BOTS[bot].tag)}</small>`;
      return `<div class="vlt-foe is-${team}"><div class="vlt-hole" data-person="${bot}" data-team="${team}"></div>${called}</div>`;
    });
    return `<div class="vlt-lineup${people.length > 3 ? ' is-many' : ''}">${all.join('')}</div>`;
  }

  private skirmish(): string {
    const { map, gametype, fraglimit, timelimit, bots, mod, team } = this.menu.skirm;
    const choice = (name: string, now: string | number, list: readonly (readonly [string | number, Line])[]) =>
      list
        .map(
          ([value, label]) =>
            `<button type="button" class="vlt-mod${value === now ? ' sel' : ''}" data-do="${name}:${value}">${this.say(label)}</button>`,
        )
        .join('');
    const numbers = (list: readonly number[]) => list.map((one) => [one, `${one}`] as const);
    const maps = ARENAS.map(
      (arena) =>
        `<button type="button" class="vlt-shotwrap${arena.map === map ? ' sel' : ''}" data-do="map:${arena.map}">${this.shot(arena.map)}<b>${this.say(arena.name)}</b></button>`,
    );
    const faces = botKeys.map((bot) => {
      const there = bots.find((one) => one.bot === bot);
      const level = there
        ? `<button type="button" class="vlt-level" data-do="botskill:${bot}" title="${this.say(difficulties[there.skill - 1]!)}">${'▮'.repeat(there.skill)}</button>`
        : '';
      return `<span class="vlt-bot${there ? ' sel' : ''}"><button type="button" class="vlt-pick" data-do="bot:${bot}">${this.face(bot)}<small>${escape(BOTS[bot].name)}</small></button>${level}</span>`;
    });
    return `${this.head(t.skirmish)}<div class="vlt-two"><div class="vlt-grid is-maps">${maps.join('')}</div><div class="vlt-panel">
      <p>${this.say(t.rules)}</p><div>${choice('gametype', gametype, [
        ['ffa', t.everyone],
        ['team', t.teams],
        ['tourney', t.duel],
      ])}</div>
      ${
        gametype === 'team'
          ? `<div>${choice('team', team, [
              ['red', ['Красные', 'Red']],
              ['blue', ['Синие', 'Blue']],
            ])}</div>`
          : ''
      }
      <p>${this.say(t.mod)}</p><div>${choice('mod', mod, [
        ['basevlt', t.basevlt],
        ['instagib', t.instagib],
      ])}</div>
      <p>${this.say(t.limit)}</p><div>${choice('frags', fraglimit, numbers([5, 10, 20, 50]))}</div>
      <p>${this.say(t.minutes)}</p><div>${choice('minutes', timelimit, numbers([5, 10, 15, 30]))}</div></div></div>
      ${this.lineup(gametype === 'tourney' ? bots.slice(0, 1) : bots)}<div class="vlt-bots">${faces.join('')}</div>${this.foot(this.item(t.fight, 'data-do="start" data-first', 'vlt-btn is-main'))}`;
  }

  private results({ isVictory, game, opensTier }: MatchResult): string {
    const me = game.local!;
    const { stats } = me;
    const sum = (list: readonly number[]) => list.reduce((all, one) => all + one, 0);
    const accuracy = sum(stats.shots) ? Math.min(100, Math.round((100 * sum(stats.hits)) / sum(stats.shots))) : 0;
    const best = stats.frags.indexOf(Math.max(...stats.frags));
    const order = standings(game);
    const rows = order.map(
      (p, at) =>
        `<div class="vlt-row is-result${p === me ? ' sel' : ''}"><span>${at + 1}</span>${this.face(p.model)}<b>${escape(p.name)}</b><span>${p.score}</span><span>${p.deaths}</span></div>`,
    );
    const medals = (Object.entries(stats.awards) as [Award, number][]).map(
      ([award, count]) =>
        `<span class="vlt-medal"><canvas data-award="${award}" width="56" height="56"></canvas>${this.say(awardNames[award])} ×${count}</span>`,
    );
    const isLast = opensTier && this.menu.selTier === TIERS.length;
    const loser = order.findLast(({ ai, name, model }) => ai && name === BOTS[model].name);
    const words = loser && INTERVIEWS[loser.model][Math.abs(me.score % 2)];
    const more = game.isCheated ? t.cheated : isLast ? t.champion : opensTier ? t.tierOpen : undefined;
    const facts = [
      [t.accuracy, `${accuracy}%`],
      [t.favourite, stats.frags[best] ? WEAPONS[best]!.name : '—'],
      [t.frags, `${me.score}`],
      [t.deaths, `${me.deaths}`],
    ] as const;
    return `<header class="vlt-head is-${isVictory ? 'victory' : 'defeat'}"><h2>${this.say(isVictory ? t.victory : t.defeat)}</h2></header>
      <div class="vlt-two"><div class="vlt-table">${rows.join('')}</div><div class="vlt-panel"><dl>${facts.map(([label, value]) => `<dt>${this.say(label)}</dt><dd>${this.say(value)}</dd>`).join('')}</dl>
      <div class="vlt-medals">${medals.join('')}</div>${more ? `<p class="vlt-rumour">${this.say(more)}</p>` : ''}${words ? `<p class="vlt-caption">${this.say(t.interview)}: ${escape(loser!.name)}</p><p class="vlt-hint">${this.say(words)}</p>` : ''}</div></div>
      ${this.lineup(order.slice(0, 3).map(({ model, name, team }) => ({ bot: model, name, team })))}
      <footer class="vlt-foot">${this.item(t.again, 'data-do="again"', 'vlt-btn')}<i></i>${this.item(t.further, 'data-do="further" data-first', 'vlt-btn is-main')}</footer>`;
  }
}
