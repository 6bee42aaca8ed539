/*
 * Chooses the words of the people of the war and the answers the player can give them. says
 * returns one line for a person, or null when the war gives him nothing to say. replies builds a
 * list of choices whose act functions change the state only when they are called. The lines are
 * not drawn at random but worked out from the person or caravan, the day and the hour, so asking
 * again at once gives the same words. sing does not wait for a talk and puts its verse into the
 * events.
 */
import { limbs } from '../flesh/wounds.ts';
import { standingOf } from '../minds/ai.ts';
import { folkOf } from '../play/folk.ts';
import { cookOf } from '../play/intro.ts';
import type { Play } from '../play/play.ts';
import type { Reply } from '../play/talk.ts';
import { ARMS, ROBBER_VERSES, VERSES, WAR_BARKS } from '../tables/barks.ts';
import { STANDING } from '../tables/people.ts';
import { ELF_MEN, ELF_WOMEN, GUARD_MEN, GUARD_WOMEN, SOLDIERS, TEN } from '../tables/rosters.ts';
import { ROLL } from '../tables/service.ts';
import type { GameEvent, Person, State } from '../types.ts';
import { able, byId, crewOf } from './caravans.ts';
import * as Guard from './guard.ts';
import * as Villain from './villain.ts';

/**
 * Personal lines by name. Roster rows hold a single line and are wrapped in a list, while those of
 * TEN are lists already. With equal names the later entry wins, so TEN goes before the rosters.
 */
const own: Readonly<Record<string, readonly string[]>> = Object.fromEntries([
  ...[...ELF_MEN, ...ELF_WOMEN, ...GUARD_MEN, ...GUARD_WOMEN, ...SOLDIERS].map(([name, says]) => [name, [says]]),
  ...TEN.map(({ name, says }) => [name, says]),
]);

/**
 * For id 7 on day 2 at 14:30 the sum is 7 + 6 + 14 = 27, which in a list of five gives index 2.
 * The list must not be empty.
 */
const pick = (list: readonly string[], p: Person, S: State): string =>
  list[(p.id + S.day * 3 + Math.floor(S.hour)) % list.length]!;

/** What the town lacks is what it speaks of. */
function lack(S: State): readonly string[] | undefined {
  // The first shortage wins: with grain at 10 and salt at 0 the talk is of hunger. The defaults
  // lie above the limits, so an amount that is not recorded does not count as a shortage. War is
  // spoken of only when nothing is lacking.
  const stock = S.econ?.stock ?? {};
  if ((stock.grain ?? 60) < 22) return WAR_BARKS['town.hunger'];
  if ((stock.salt ?? 20) < 5) return WAR_BARKS['town.salt'];
  if ((stock.iron ?? 40) < 12) return WAR_BARKS['town.iron'];
  if ((stock.cloth ?? 30) < 8) return WAR_BARKS['town.cloth'];
  return S.world?.assault ? WAR_BARKS['town.war'] : undefined;
}

export function says({ S }: Play, p: Person): string | null {
  const { convoy } = p;
  // Caravan work comes before the team, so a crew member speaks as crew whatever side he belongs
  // to.
  if (convoy) {
    const c = byId(S, convoy.id);
    if (p.tell) return pick(WAR_BARKS['crew.told']!, p, S);
    // A driver whose caravan is not found also speaks as one who has stopped.
    const key = convoy.role === 'driver' && c?.state !== 'go' ? 'driver.stopped' : `${convoy.role}.day`;
    return pick(WAR_BARKS[key]!, p, S);
  }
  const { team } = p;
  if (team === 'town') {
    const list = lack(S);
    return list ? pick(list, p, S) : null;
  }
  if (team === 'watch' && S.world?.assault) return pick(WAR_BARKS['watch.war']!, p, S);
  if (team !== 'elf' && team !== 'guard' && team !== 'villain') return null;
  // Alarm is a matter of the whole side for elves and guards, but for a villain it depends on
  // whether he himself is storming.
  const isAlarm = team === 'elf' ? S.village?.alarm : team === 'guard' ? S.guard?.siege : p.stormed !== undefined;
  const isNight = S.hour < 6 || S.hour >= 22;
  // Alarm beats the aftermath of the campaign, and that beats the time of day.
  const when = isAlarm ? 'alarm' : S.campaign?.after ? 'after' : isNight ? 'night' : 'day';
  // Used only by day and in two hours of three. For id 4 on day 1 the sum at 10 o'clock is 15, so
  // he says what all say; at 11 and 12 he has his own words.
  const lines = own[p.name ?? ''];
  // Everybody has something of his own, and now and then says what all say.
  const isOwn = when === 'day' && lines && (p.id + S.day + Math.floor(S.hour)) % 3 !== 0;
  // The key is put together from team and when, so WAR_BARKS needs a row for each pair that can
  // occur.
  return pick(isOwn ? lines : WAR_BARKS[`${team}.${when}`]!, p, S);
}

function follow(play: Play, p: Person): Reply[] {
  const { S } = play;
  const rule = STANDING[S.player.team];
  // Counted when the choices are built; the act below uses this same number.
  const count = S.people.filter(({ squad }) => squad === 'player').length;
  // A pot or a counter is not left alone.
  const isNeeded = p.role === cookOf(S.player.team) || folkOf(p)?.shop !== undefined;
  const isFighter = p.fight.weapon !== null && !p.march && !p.stormed && !p.convoy && !isNeeded;
  // An empty list simply leaves the offer out. Only an armed person of the player's own side, with
  // no march, storm, convoy or indispensable post, can be asked.
  if (!rule || p.team !== S.player.team || !isFighter || count >= rule.most) return [];
  if (p.squad)
    return [
      {
        say: 'Домой.',
        act: () => {
          delete p.squad;
          return { text: '«Ладно. Зови, как понадоблюсь.»' };
        },
      },
    ];
  return [
    {
      say: 'Идём со мной.',
      // The first companion comes freely. From the second on, standing must reach rule.command,
      // unless this person has a debt above 0.
      act: () => {
        // One comrade comes along for the asking, and whom one has carried; for more one has to be somebody.
        if (count > 0 && standingOf(S) < rule.command && (p.debt ?? 0) <= 0)
          return { text: `«С тобой уже идут. За вторым приходи, когда ${rule.name} будет ${rule.command}.»` };
        p.squad = 'player';
        // The first one to join creates the squad with its default order; later ones fall in under
        // whatever order stands.
        S.squad ??= { order: 'follow', fire: false, at: null, face: 0 };
        play.events.push({ kind: 'joined', who: p.id });
        return { text: '«Иду. Показывай спину, за ней и пойду.»' };
      },
    },
  ];
}

export function replies(play: Play, p: Person): Reply[] {
  const { S } = play;
  const list = follow(play, p);
  if (p.role === 'sotnik' && S.player.team === 'guard') {
    const { trophies } = Guard.state(S);
    // Offered only under the rule 'hand' and until the trophies are handed in.
    if (trophies?.rule === 'hand' && !trophies.handed)
      list.push({
        say: 'Сдать трофеи по описи.',
        act: () => {
          const n = Guard.handIn(S, S.player, play.events) ?? 0;
          return {
            text: n ? `«Принял ${n}. Писарь пишет ногой? Нет? Тогда быстро управится.»` : '«Пустая опись. Тоже опись.»',
          };
        },
      });
    list.push({
      say: 'Какой я на счету?',
      act: () => {
        const { service } = S.standing;
        const last = Guard.state(S).book.at(-1);
        return {
          text: `«${Guard.rankOf(service)}.${last ? ` Последнее: ${last.why}.` : ''} ${ROLL[S.day % ROLL.length]!.slice(1)}`,
        };
      },
    });
  }
  if (p.role === 'zubar' && S.player.team === 'villain') {
    const army = Villain.state(S);
    // The three answers differ only in the choice given to Villain.share: true, 'self' or false.
    // The comma runs the sharing first and then returns the text.
    if (army.share)
      for (const [say, choice, text] of [
        ['Добычу тем, кто ходил.', true, '«Им? Всю? (Зубарь пересчитывает зубы.) Скажу. Не поверят.»'],
        ['Добычу мне.', 'self', '«Тебе. Конечно. Спины видели.»'],
        ['Добычу в казну.', false, '«В казну. Казна сыта, спины нет.»'],
      ] as const)
        list.push({ say, act: () => (Villain.share(S, choice, play.events), { text }) });
    // The label shows the state at the time the choices were built. The act flips it, and its text
    // is chosen from the new value.
    list.push({
      say: army.pay.held ? 'Жалованье всё-таки платить.' : 'Жалованье придержать.',
      act: () => {
        army.pay.held = !army.pay.held;
        return {
          text: army.pay.held
            ? '«Придержу. Держаться будут и они. За что-нибудь.»'
            : '«Вот и хорошо. А то я уже считал, сколько дверей запирать.»',
        };
      },
    });
    if (army.step === 'table')
      list.push({
        say: 'Шестерых мне, на вылазку.',
        act: () => {
          const isBegun = Villain.startSortie(S, play.W);
          return {
            text: isBegun
              ? '«Кривой, бери пятерых! Спины целые бери! …Ну, какие есть.»'
              : '«Шестерых? Во дворе каша и кот. Остальные в дороге, ты их сам услал.»',
          };
        },
      });
  }
  return list;
}

/** They sing beside their carts; and who is in the song hears it. */
export function sing(S: State, events: GameEvent[]): void {
  for (const c of S.caravans?.list ?? []) {
    // Only a caravan that is live, on its way and has nothing in seen sings.
    if (!c.live || c.state !== 'go' || c.seen.length || c.done) continue;
    const singer = crewOf(S, c).find(
      (p) =>
        able(p) &&
        p.role === 'driver' &&
        Math.hypot(p.mv.pos[0] - S.player.mv.pos[0], p.mv.pos[2] - S.player.mv.pos[2]) < 26,
    );
    if (!singer) continue;
    const { l, r } = limbs(S.player.kit).arms;
    // How many of the player's arms are his own, 0 to 2. Together with the day it picks the phrase
    // that replaces {arms}.
    const real = Number(l === 'own') + Number(r === 'own');
    // After at least one robbery the robber verses come whenever day plus hour is even: day 3 at
    // 15 o'clock gives 18, so they are sung.
    const isKnown = (S.campaign?.robberies ?? 0) > 0 && (S.day + Math.floor(S.hour)) % 2 === 0;
    const verse = isKnown ? ROBBER_VERSES : VERSES;
    // Hour times three moves the verse on every twenty minutes of game time.
    const text = verse[(c.id + S.day + Math.floor(S.hour * 3)) % verse.length]!;
    events.push({ kind: 'toast', text: text.replace('{arms}', ARMS[(S.day + real) % ARMS.length]!), seconds: 6 });
    // One song a call, even if several caravans are near.
    return;
  }
}
