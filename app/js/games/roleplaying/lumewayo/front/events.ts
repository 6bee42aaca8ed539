/*
 * Turns events of the world into what the player sees and hears: floating numbers, sparks, sounds,
 * chat lines, announcements and windows. hear() finds the actor by uid, picks a handler from one
 * table by the kind of event and tells it whether the actor is the player's own hero. Most
 * handlers only present what has happened, but some act as well: hit may send a target command,
 * and learned puts an ability on the bar. What several handlers need, such as ready() and
 * tellWear(), stands apart from the table.
 */
import { noteWarning } from '../rules/harm.ts';
import { npcQuests, questReady } from '../rules/quest-rules.ts';
import type { Actor, GameEvent } from '../rules/records.ts';
import { companionsOf } from '../rules/session.ts';
import type { SoundName } from '../sound.ts';
import { ABILITIES } from '../tables/abilities.ts';
import { COMPANIONS } from '../tables/companions.ts';
import { FOES, TROUBLES, type TroubleId } from '../tables/foes.ts';
import { ITEMS, QUALITY } from '../tables/items.ts';
import { npcName } from '../tables/people.ts';
import { QUESTS } from '../tables/quests.ts';
import type { UI } from '../ui.ts';
import type { Triple } from '../view/mesh.ts';
import { rgb } from '../view/stand.ts';
import { colourOf, signOf } from './icons.ts';
import { DENY, lessons, sexed, spoken } from './texts.ts';

/**
 * The actor is whoever event.uid names, and isMine refers to him. In a hit that is the one struck,
 * with the striker in src. The actor may be undefined, so handlers that need him check first.
 */
type Hearer = (ui: UI, event: GameEvent, actor: Actor | undefined, isMine: boolean) => void;

/**
 * About two thirds up the body, but never more than 2.2 above the feet: a height of 2 gives 1.3.
 */
const chest = (actor: Actor): Triple => [actor.x, actor.y + Math.min(2.2, actor.h * 0.65), actor.z];
const told = (ui: UI, text: string, colour = '#f0d890') => ui.chat.add(text, colour, ui.time);
const nameOf = (id: string | undefined): string => ITEMS[id ?? '']?.name ?? '';

const drinks = ['tea_hot', 'elixir', 'soup'];
/**
 * Abilities without an entry here sound like 'stitch' in cast.
 */
const abilitySounds: Readonly<Record<string, SoundName>> = {
  b_shove: 'push',
  b_call: 'taunt',
  b_sweep: 'sweep',
  b_brace: 'brace',
  b_helm: 'helmet',
  b_charge: 'charge',
  b_train: 'train',
  b_tag: 'rip',
  b_cover: 'brace',
  b_lunch: 'eat',
  s_bolt: 'volt',
  s_snap: 'snap',
  s_singe: 'heat',
  s_cable: 'cable',
  s_arc: 'arc',
  s_ground: 'ground',
  s_storm: 'storm',
  s_damp: 'fizzle',
  s_over: 'hum',
  s_socket: 'socket',
  m_stitch: 'stitch',
  m_needle: 'needle',
  m_tea: 'tea',
  m_patch: 'patch',
  m_thread: 'thread',
  m_both: 'quilt',
  m_quilt: 'quilt',
  m_wash: 'wash',
  m_round: 'stitch',
  m_wake: 'wake',
  r_focus: 'focus',
  r_dash: 'dash',
};

/** What each event of the world looks and sounds like. */
const hearers: Readonly<Record<string, Hearer>> = {
  hit(ui, { src, v = 0, crit, ab, kind }, actor, isMine) {
    if (!actor) return;
    // Numbers appear only when the hero strikes or is struck, so the blows of others do not fill
    // the screen.
    const isOurs = ui.world.byUid(src ?? 0) === ui.hero;
    if (isOurs || isMine)
      ui.heads.say(
        actor.uid,
        `${isMine ? '−' : ''}${v}${crit ? '!' : ''}`,
        isMine ? '#ff6050' : crit ? '#ffe060' : '#ffffff',
        Boolean(crit),
      );
    ui.stand.play(actor.uid, 'hit', ui.time);
    const tint: Triple = kind === 'volt' ? [0.6, 0.85, 1] : kind === 'heat' ? [1, 0.6, 0.25] : [1, 0.92, 0.7];
    ui.sparks.burst(chest(actor), ui.time, { cell: 'spark', tint, count: crit ? 9 : 5 });
    // Whoever strikes somebody who means neither a friend nor another foe is looked at from then on.
    const meant = ui.world.byUid(ui.hero.target);
    // A living foe, a living hero or a living ward stays the target.
    if (isMine && src && (!meant || meant.dead || meant.kind === 'obj' || (meant.kind === 'npc' && !meant.ward)))
      ui.cmd({ t: 'target', uid: src });
    // A blow with an ab makes no sound of its own here, as cast plays the one of the ability.
    if (isMine) ui.ears.play('hurt');
    else if (!ab) ui.ears.play(crit ? 'crit' : 'bump', actor);
    // Only companions below three tenths of their base health complain: with 200, that is under
    // 60. Chat.friend() limits how often.
    if (actor.kind === 'hero' && actor.comp && actor.hp < actor.base.hp * 0.3)
      ui.chat.friend(ui.world, ui.hero, 'hurt', ui.time, actor);
  },
  heal(ui, { v = 0, crit }, actor) {
    // A heal of 0 shows nothing at all.
    if (!actor || !v) return;
    ui.heads.say(actor.uid, `+${v}`, '#70ff90', Boolean(crit));
    ui.sparks.burst(chest(actor), ui.time, {
      cell: 'heart',
      tint: [0.5, 1, 0.65],
      count: 4,
      fall: -1.5,
      speed: 1,
      size: 0.24,
    });
  },
  swing(ui, { tgt }, actor) {
    if (!actor) return;
    ui.stand.play(actor.uid, 'strike', ui.time);
    const target = ui.world.byUid(tgt ?? 0);
    // Decides between a throw and a swing: heroes of any path but 'bulwark' throw, and so do foes
    // with a range above 4. Other kinds of actor swing.
    const reach = actor.kind === 'hero' ? actor.path !== 'bulwark' : actor.kind === 'foe' && FOES[actor.id]!.range > 4;
    ui.ears.play(reach ? 'thrown' : 'swing', actor);
    if (target && reach)
      ui.sparks.fly(
        chest(actor),
        chest(target),
        ui.time,
        'spark',
        actor.kind === 'foe' ? [1, 0.7, 0.5] : [0.8, 0.95, 1],
      );
  },
  castStart: (ui, _, actor) => ui.ears.play('gather', actor),
  // Only the hero's own broken casts matter. Two reasons get a text; for others the sound has to
  // do.
  castStop(ui, { why }, _, isMine) {
    if (!isMine) return;
    ui.ears.play('fizzle');
    if (why === 'target') ui.deny('Цель ушла');
    if (why === 'control') ui.deny('Сбили с мысли');
  },
  cast(ui, { ab = '', tgt }, actor) {
    if (!actor) return;
    const target = ui.world.byUid(tgt ?? 0);
    const tint = rgb(colourOf(ab));
    ui.stand.play(actor.uid, 'strike', ui.time);
    ui.ears.play(abilitySounds[ab] ?? 'stitch', actor);
    // Nothing flies when somebody casts on himself; he gets the wave below instead.
    if (target && target !== actor) ui.sparks.fly(chest(actor), chest(target), ui.time, signOf(ab), tint);
    // The size is twice the area, so 5 gives 10. A cast on oneself without an area counts as 2 and
    // gives 4.
    if (target && (ABILITIES[ab]?.area || target === actor))
      ui.sparks.wave([target.x, target.y, target.z], ui.time, tint, (ABILITIES[ab]?.area ?? 2) * 2);
  },
  deny(ui, { why = '' }, _, isMine) {
    if (!isMine) return;
    // With no target at all, the key that selects one helps more than the general text. Reasons
    // without a text get a common answer.
    if (why === 'target' && !ui.hero.target) ui.deny(`Сначала выберите врага: ${ui.label('target')}`);
    else ui.deny(DENY[why] ?? 'Не выходит');
  },
  combat(ui, { on }, _, isMine) {
    // The same event marks the beginning and the end of a fight, told apart by on.
    if (isMine) ui.chat.friend(ui.world, ui.hero, on ? 'fight' : 'won', ui.time);
  },
  aggro(ui, _, actor) {
    if (actor?.kind !== 'foe') return;
    const { cry } = FOES[actor.id]!;
    // Set directly instead of through chat.say(), so the cry adds no line to the chat and is not
    // what 'echo' repeats.
    if (cry) ui.chat.bubbles.set(actor.uid, { text: cry, until: ui.time + 2.6 });
    ui.ears.play('aggro', actor);
  },
  flees(ui, _, actor) {
    if (actor) ui.chat.bubbles.set(actor.uid, { text: 'ой-ой-ой', until: ui.time + 2 });
    if (ui.hero.lvl < 3) told(ui, 'Убегает? Постойте на месте: сам вернётся, ему же интересно', '#a0ffb0');
    ui.ears.play('flees', actor);
  },
  evade: (ui, _, actor) => ui.ears.play('evade', actor),
  taunt: (ui, _, actor) => actor && ui.heads.say(actor.uid, 'ко мне!', '#ffb060'),
  broken(ui, _, actor) {
    if (!actor) return;
    ui.heads.say(actor.uid, 'стойкость сломана', '#ffe060', true);
    ui.sparks.burst(chest(actor), ui.time, { cell: 'star', tint: [1, 0.9, 0.5], count: 14, speed: 4 });
    ui.ears.play('broken', actor);
  },
  prep(ui, { text = '' }, actor) {
    // A warning without an actor is still shown, under uid 0.
    ui.heads.warn(actor?.uid ?? 0, text);
    ui.ears.play('warn', actor);
  },
  prepHit(ui, _, actor) {
    if (!actor) return;
    ui.stand.play(actor.uid, 'strike', ui.time);
    ui.sparks.burst([actor.x, actor.y + 0.4, actor.z], ui.time, {
      cell: 'smoke',
      tint: [1, 0.6, 0.4],
      count: 14,
      speed: 5,
      size: 0.9,
      fall: 0,
      life: 0.7,
    });
    ui.ears.play('blast', actor);
  },
  lesson(ui, { kind = '' }, _, isMine) {
    if (!isMine) return;
    ui.announce({ text: 'Уф, мимо', under: lessons[kind] ?? '', colour: '#a0ffb0' });
    ui.ears.play('lesson');
  },
  trouble(ui, { kind = '' }, actor, isMine) {
    if (!actor) return;
    // The kind has to be a key of TROUBLES, since name and aura are read without a check.
    const { name, about, aura } = TROUBLES[kind as TroubleId];
    ui.heads.say(actor.uid, name, '#ffb060', isMine);
    if (!isMine) return;
    ui.ears.play('heavy');
    const { sheet, race } = ui.hero;
    // The hint about 'r_focus' is for humans only, not for troubles of the 'dot' kind, and not
    // once the sheet has it noted.
    if (aura.k === 'dot' || race !== 'human' || sheet.warned.held) return;
    // Looked up before noteWarning(), so a hero without the ability on his bar does not use up the
    // hint. Places count from 0 but labels from 1: place 0 is 'bar1'.
    const key = ui.bar.heroUi().bar.indexOf('r_focus');
    if (key < 0) return;
    noteWarning(ui.hero, 'held');
    told(ui, `${name}: ${about}. «Собраться» (${ui.label(`bar${key + 1}`)}) всё это сбрасывает`, '#a0ffb0');
  },
  phase2(ui, { text = '' }, actor) {
    ui.announce({ text, colour: '#ff9a6a' });
    ui.ears.play('phase', actor);
  },
  crumbled(ui) {
    ui.announce({
      text: 'Он устал и рассыпался',
      under: 'В следующий раз успеем раньше, ему будет легче',
      colour: '#f0d890',
    });
    ui.ears.play('crumble');
  },
  summon(ui, _, actor) {
    if (actor) ui.sparks.burst(chest(actor), ui.time, { cell: 'smoke', tint: [0.9, 0.9, 1], size: 0.6, fall: 0 });
    ui.ears.play('summon', actor);
  },
  dead(ui, _, actor, isMine) {
    if (!actor) return;
    if (actor.kind === 'foe')
      ui.sparks.burst(chest(actor), ui.time, {
        cell: 'smoke',
        tint: [0.95, 0.92, 0.85],
        count: 10,
        size: 0.6,
        fall: -0.6,
      });
    ui.ears.play(isMine ? 'fallen' : 'foeDown', actor);
    // Whatever window was open is closed when the hero falls.
    if (isMine) ui.closeWin();
    if (actor.kind === 'hero' && actor.comp) ui.chat.friend(ui.world, ui.hero, 'fallen', ui.time, actor);
  },
  ghost(ui, _, actor, isMine) {
    if (isMine) ui.ears.play('ghost', actor);
  },
  release(ui, _, actor, isMine) {
    ui.ears.play('revive', actor);
    // Told on the return to life, here and in revived, when the player can do something about it.
    if (isMine) tellWear(ui);
  },
  revived(ui, _, actor, isMine) {
    if (actor) ui.sparks.wave([actor.x, actor.y, actor.z], ui.time, [0.6, 1, 0.8], 6);
    ui.ears.play('revive', actor);
    if (isMine) tellWear(ui);
  },
  levelUp(ui, { lvl }, actor, isMine) {
    if (!actor) return;
    ui.sparks.wave([actor.x, actor.y, actor.z], ui.time, [1, 0.9, 0.5], 9);
    ui.sparks.burst(chest(actor), ui.time, { cell: 'star', tint: [1, 0.9, 0.5], count: 26, speed: 5, life: 1.1 });
    if (!isMine) return;
    ui.announce({
      text: `Уровень ${lvl}!`,
      under: 'Учителя на станции ждут вас с новым',
      colour: '#ffe060',
    });
    // The first companion congratulates; a hero without a party gets a line in the chat instead.
    const friend = companionsOf(ui.world, ui.hero)[0];
    if (friend) ui.chat.say(friend.uid, friend.name, 'граааац!! :)', ui.time, '#9adfff');
    else told(ui, 'Кнопка: грац с уровнем!!', '#b8a8d8');
    ui.ears.play('level');
  },
  xp(ui, { v = 0, rested = 0 }, _, isMine) {
    if (!isMine) return;
    told(ui, `Опыт +${v}${rested ? ` (из них отдых ${rested})` : ''}`, '#c8a8ff');
  },
  credits(ui, { v = 0 }, _, isMine) {
    if (!isMine) return;
    told(ui, `+${v} кр.`, '#e8d080');
    ui.ears.play('coin');
  },
  looted(ui, { item, n = 1 }, _, isMine) {
    if (!isMine) return;
    // Unknown items and those without a quality count as 1. From 3 on, the rarer sound is played.
    const q = ITEMS[item ?? '']?.q ?? 1;
    told(ui, `Взято: ${nameOf(item)}${n > 1 ? ` ×${n}` : ''}`, QUALITY[q]!.colour);
    ui.ears.play(q >= 3 ? 'rare' : 'loot');
    // Loot can complete a quest without a progress event, so the accepted quests that ask for this
    // item are looked through here.
    for (const id of Object.keys(ui.hero.sheet.quests))
      if (QUESTS[id]!.goals.some((goal) => goal.item === item) && questReady(ui.hero.sheet, id)) ready(ui, id);
  },
  progress(ui, { q = '' }, _, isMine) {
    if (!isMine) return;
    // The last step announces the finished quest instead of playing the ordinary sound.
    if (questReady(ui.hero.sheet, q)) ready(ui, q);
    else ui.ears.play('progress');
  },
  muddled(ui, _, __, isMine) {
    if (!isMine) return;
    ui.announce({
      text: 'Не по порядку',
      under: 'ничего, начнём сначала. никто не обиделся',
      colour: '#ffb8a0',
    });
    ui.ears.play('fizzle');
  },
  questAccept(ui, { q = '' }) {
    told(ui, `Взялись: ${QUESTS[q]!.name}`);
    ui.ears.play('accept');
    ui.closeWin();
  },
  questDone(ui, { q = '', items = [], credits }) {
    const quest = QUESTS[q]!;
    ui.announce({
      text: quest.name,
      under: `сделано. ${sexed(ui.hero.sheet, 'молодчина', 'молодец')}`,
      colour: '#a0ffb0',
    });
    told(ui, `Получено: ${[`${credits} кр.`, ...items.map(nameOf)].join(', ')}`, '#a0ffb0');
    ui.ears.play('done');
    // Has to come before showEnding() and openNpc(), or it would close what they have just opened.
    ui.closeWin();
    // The last quest leads straight to the ending, so its giver's words and further offers are
    // skipped.
    if (q === 'last') {
      ui.showEnding();
      return;
    }
    const npc = ui.world.npcs().find(({ id }) => id === quest.turnIn);
    if (!npc) return;
    ui.chat.say(npc.uid, npcName(npc.id), spoken(quest.done, ui.hero.sheet), ui.time, '#f0e8d0');
    // The conversation opens again only if this person has another quest to offer or to finish.
    if (npcQuests(ui.hero.sheet, npc.id).some(({ state }) => state === 'offer' || state === 'ready'))
      ui.openNpc(npc.uid);
  },
  questGone: (ui) => ui.ears.play('discard'),
  arrived(ui, _, actor) {
    if (actor) ui.chat.say(actor.uid, actor.name, 'дошли! спасибо, что не бежали', ui.time);
    ui.ears.play('arrive');
  },
  talk(ui, { src }, actor) {
    // Here the actor is the one spoken to and the hero is in src, so isMine would be the wrong
    // test. The same holds for use.
    if (src !== ui.hero.uid || !actor) return;
    ui.openNpc(actor.uid);
    ui.ears.play(
      actor.kind === 'npc' && actor.look === 'dog'
        ? 'dog'
        : actor.kind === 'npc' && actor.look === 'robot'
          ? 'robot'
          : 'chat',
    );
  },
  use(ui, { act, src }, actor) {
    if (src !== ui.hero.uid || !actor) return;
    const types = { lift: 'lift', anchor: 'anchor', board: 'party' } as const;
    const type = types[act as keyof typeof types];
    // Acts without a window in the table only make the sound.
    if (type) ui.openWin({ type, uid: actor.uid });
    ui.ears.play('open');
  },
  used: (ui, _, actor) => ui.ears.play('take', actor),
  bed(ui) {
    ui.ears.play('bed');
    ui.chat.add('Здесь можно выйти сразу. Пока вас нет, отдых копится', '#9adfff', ui.time);
  },
  gate(ui, _, actor) {
    ui.announce({ text: 'Короткая дорога открыта', colour: '#7ad8ff' });
    ui.ears.play('gate', actor);
  },
  anchor(ui, { text = '' }) {
    ui.announce({ text: 'Новый якорь', under: text, colour: '#7ad8ff' });
    ui.ears.play('anchor');
  },
  teleport: (ui) => ui.ears.play('teleport'),
  travel: (ui) => ui.ears.play('lift'),
  learned(ui, { ab = '' }) {
    told(ui, `Выучено: ${ABILITIES[ab]!.name}`, '#a0ffb0');
    const state = ui.bar.heroUi();
    // A new ability goes to the first empty place, unless it is on the bar already. With a full
    // bar nothing moves, and the player has to place it himself.
    const free = state.bar.indexOf(null);
    if (!state.bar.includes(ab) && free >= 0) {
      // Changes the cached state itself, so it shows at once; the save after it makes it last.
      state.bar[free] = ab;
      ui.bar.saveHeroUi();
    }
    ui.ears.play('learn');
  },
  bought: (ui) => ui.ears.play('buy'),
  sold: (ui) => ui.ears.play('sell'),
  repaired: (ui) => ui.ears.play('repair'),
  equip: (ui, { off }) => ui.ears.play(off ? 'unequip' : 'equip'),
  // One event for food and drink; the short list above tells which items are drunk.
  ate: (ui, { item = '' }) => ui.ears.play(drinks.includes(item) ? 'drink' : 'eat'),
  discarded: (ui) => ui.ears.play('discard'),
  chestUp(ui, { bonus }) {
    ui.announce({
      text: bonus ? 'Раньше, чем он устал!' : 'Сундук',
      under: 'стоит за Инкубатором',
      colour: '#ffe060',
    });
  },
  chest(ui, { items = [], credits }) {
    told(ui, `В сундуке: ${[`${credits} кр.`, ...items.map(nameOf)].join(', ')}`, '#ffb040');
    ui.ears.play('treasure');
  },
  party(ui, { on }) {
    ui.ears.play(on ? 'join' : 'leave');
    // On joining, all companions greet; on leaving there is only the sound.
    if (on)
      for (const friend of companionsOf(ui.world, ui.hero))
        ui.chat.say(friend.uid, friend.name, COMPANIONS[friend.comp]!.hello, ui.time, '#9adfff');
  },
  // Only the hero's own jumps and landings are heard.
  jump: (ui, _, actor, isMine) => isMine && ui.ears.play('jump', actor),
  land: (ui, _, actor, isMine) => isMine && ui.ears.play('land', actor),
};

/** Clothes suffer from falls, and torn ones help nobody: better said before one wonders. */
function tellWear(ui: UI): void {
  // The worst piece decides. The 100 in front covers a hero who wears nothing: Math.min would
  // otherwise return Infinity. A least value of 30 brings the milder text, and 0 the one for torn
  // clothes.
  const least = Math.min(100, ...Object.values(ui.hero.sheet.gear).map(({ dur }) => dur));
  if (least <= 30)
    told(
      ui,
      `${least ? 'Одежда держится на честном слове' : 'Одежда порвалась и не греет'}. Её чинят торговцы`,
      '#ff9a6a',
    );
}

function ready(ui: UI, id: string): void {
  // The id has to exist in QUESTS; looted and progress both pass ids of quests on the hero's
  // sheet.
  const quest = QUESTS[id]!;
  ui.ears.play('ready');
  ui.announce({
    text: quest.name,
    under: `готово, расскажите: ${npcName(quest.turnIn)}`,
    colour: '#a0ffb0',
  });
}

export function hear(ui: UI, event: GameEvent): void {
  const actor = ui.world.byUid(event.uid);
  // Kinds without a handler are passed over in silence. The hero may not exist yet, hence the
  // question mark.
  hearers[event.k]?.(ui, event, actor, event.uid === ui.hero?.uid);
}
