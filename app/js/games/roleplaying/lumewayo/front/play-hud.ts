/*
 * Paints the playing screen from the state of the world and lays out the areas and buttons that
 * turn clicks into commands. drawPlayHud calls the parts in a fixed order, and later ones lie over
 * earlier ones: names over heads, frames, the bar, the minimap, errands, chat, messages and the
 * hint. Wishes leave through ui.cmd, the bar and the window calls, while the world is read and not
 * written here. Casts, auras and cooldowns are counted in ticks of the world; chat, banners and
 * the leaving countdown go by ui.time.
 */
import { resMax, stat } from '../rules/auras.ts';
import { FIGHT, flat, sec } from '../rules/base.ts';
import { resolveTarget, whyNot } from '../rules/casting.ts';
import { goalNeed, goalProgress, questReady, wantsObject } from '../rules/quest-rules.ts';
import type { Actor, Aura, Fighter, Hero } from '../rules/records.ts';
import { companionsOf } from '../rules/session.ts';
import { xpNeed } from '../rules/sheet.ts';
import { los } from '../rules/sight.ts';
import { ABILITIES } from '../tables/abilities.ts';
import { ANCHORS } from '../tables/anchors.ts';
import { FOES, TROUBLES, type TroubleId } from '../tables/foes.ts';
import { PATHS } from '../tables/paths.ts';
import { isPerson, npcName } from '../tables/people.ts';
import { QUESTS } from '../tables/quests.ts';
import { zoneName } from '../tables/zones.ts';
import type { UI } from '../ui.ts';
import { isShown, MODEL_IDS } from '../view/stand.ts';
import type { Guide } from './guide.ts';
import { abilityTip, drawHint } from './hints.ts';
import { keyLabel, keyOf } from './keys.ts';
import { drawArrow, drawZonePlan, type mapTransform } from './plan.ts';

const resourceName = (hero: Hero): string => (PATHS[hero.path].isRage ? 'Ярость' : PATHS[hero.path].resource);

/** Everything that one sees while playing, from the heads of others down to the keys. */
export function drawPlayHud(ui: UI): void {
  const { hero, hud } = ui;
  const { w, h } = hud;
  drawHeads(ui);
  ui.heads.draw();
  drawHero(ui, hero);
  drawTarget(ui, hero);
  drawParty(ui, hero);
  drawBar(ui, hero, w, h);
  drawMeant(ui, w, h);
  if (!ui.debug) drawMinimap(ui, hero, w);
  drawTracker(ui, w);
  drawChat(ui, h);
  drawMessages(ui, hero, w, h);
  drawHint(hud, ui.settings);
}

// Over the heads

function drawHeads(ui: UI): void {
  const { hero, hud, world } = ui;
  const { tick } = world.state;
  const { eye } = ui.scene.cam;
  // Farthest first, so that the names of those nearby are painted over the ones behind. Things are
  // named within 14, everybody else within 36.
  const near = world.state.actors
    .filter((actor) => actor !== hero && isShown(actor, tick) && flat(actor, hero) < (actor.kind === 'obj' ? 14 : 36))
    .sort((one, other) => flat(other, hero) - flat(one, hero));
  for (const actor of near) {
    const at = ui.scene.positionOf(actor);
    // Foes are drawn scaled, so their label must rise with them: a height of 2 at scale 1.5 puts
    // it at 3.35.
    const high = actor.h * (actor.kind === 'foe' ? FOES[actor.id]!.scale : 1) + 0.35;
    // The position comes from the scene and not from the actor, so the label stays with the drawn
    // figure. Within a distance of 5 the sight check is skipped.
    const place = ui.scene.project(at.x, at.y + high, at.z);
    // Nobody's name is read through a wall.
    if (
      !place ||
      (flat(actor, hero) > 5 &&
        !los(world, { x: eye[0], y: eye[1] - 1.5, z: eye[2] }, { x: at.x, y: at.y + high - 1.4, z: at.z }))
    )
      continue;
    const [x, y] = place;
    if (actor.kind === 'npc') drawNpcName(ui, actor.id, actor.name, actor.role, x, y);
    else if (actor.kind === 'foe') drawFoeName(ui, actor, x, y);
    else if (actor.kind === 'hero')
      hud.text(actor.name, x, y, '#9adfff', { align: 'center', base: 'bottom', size: 12, bold: true });
    else drawThingName(ui, actor, x, y);
    const bubble = ui.chat.bubbles.get(actor.uid);
    // Whoever is out of the picture is not heard at its edge.
    if (bubble && x > 0 && x < hud.w) drawBubble(ui, bubble.text, x, y - 18);
  }
}
function drawNpcName(ui: UI, id: string, name: string, role: string, x: number, y: number): void {
  const { hud } = ui;
  hud.text(name, x, y, '#f0d890', { align: 'center', base: 'bottom', bold: true });
  if (role) hud.text(`‹${role}›`, x, y + 1, '#d0d6e6', { align: 'center', size: 11 });
  const state = ui.signs.markOf(id);
  // A gold question mark is an errand to hand in, a gold exclamation mark one on offer, a grey
  // question mark one still under way. Without a state there is no mark.
  const mark =
    state && ({ ready: ['?', '#ffe060'], offer: ['!', '#ffe060'], active: ['?', '#8a90a8'] } as const)[state];
  if (mark)
    hud.text(mark[0]!, x, y - 14 + Math.sin(ui.time * 3) * 2, mark[1]!, {
      align: 'center',
      base: 'bottom',
      size: 26,
      bold: true,
    });
}
function drawThingName(ui: UI, thing: Extract<Actor, { kind: 'obj' }>, x: number, y: number): void {
  // A thing that is hidden until a later tick is not wanted for now, though a chest or a thing
  // with an act keeps its plain name.
  const isWanted = wantsObject(ui.hero.sheet, thing.id) && thing.hiddenUntil <= ui.world.state.tick;
  const isMain = ui.world.zone.objects.some(({ id, act }) => id === thing.id && act) || thing.chest;
  if (isWanted || isMain)
    ui.hud.text(thing.name, x, y, isWanted ? '#a0ffb0' : '#c8d0e0', { align: 'center', base: 'bottom', size: 11 });
  if (isWanted) ui.hud.text('✦', x, y - 13, '#a0ffb0', { align: 'center', base: 'bottom', size: 15 });
}
function drawFoeName(ui: UI, foe: Extract<Actor, { kind: 'foe' }>, x: number, y: number): void {
  const { hud, hero, world } = ui;
  // The dead lose name and bars; what remains is the loot sign, and that only if this hero has a
  // share in it.
  if (foe.dead) {
    if (foe.loot?.[hero.uid]) hud.text('✦ добыча', x, y + 20, '#ffe060', { align: 'center', size: 11, bold: true });
    return;
  }
  const isChosen = hero.target === foe.uid;
  // Idle foes beyond 22 stay unnamed to keep the view clear, unless the hero has chosen one.
  if (!isChosen && foe.state === 'idle' && flat(foe, hero) > 22) return;
  const { isBoss, isElite } = FOES[foe.id]!;
  // Measured from the hero's level: at level 4 a foe of level 7 is red, 5 and 6 are orange, 1 to 4
  // pale yellow. Four or more levels below the hero turns grey.
  const ahead = foe.lvl - hero.lvl;
  const colour = ahead >= 3 ? '#ff6050' : ahead >= 1 ? '#ffb060' : ahead <= -4 ? '#9aa2b8' : '#ffe8b0';
  hud.text(`${foe.name} ${foe.lvl}${isBoss ? ' ☠' : isElite ? ' ★' : ''}`, x, y - 9, colour, {
    align: 'center',
    base: 'bottom',
    size: isChosen ? 12 : 11,
    bold: isChosen,
  });
  if (foe.state === 'fight' || isChosen) {
    hud.bar(x - 32, y - 7, 64, 7, foe.hp / foe.base.hp, '#d84a3a');
    hud.rect(
      x - 31,
      y + 1,
      62 * (foe.tough / foe.toughMax),
      3,
      foe.brokenUntil > world.state.tick ? '#ff5060' : '#c8d0e0',
    );
  }
  // Without a party both are 0, the same value the mark buttons send to take a mark away.
  const { first = 0, stop = 0 } = world.state.party ?? {};
  if (foe.uid === first) hud.text('⚑ его', x + 38, y - 10, '#ff7060', { size: 12, bold: true });
  if (foe.uid === stop) hud.text('✕ не трогать', x + 38, y - 10, '#7ad8ff', { size: 12, bold: true });
  if (foe.prep) {
    const { prep } = foe;
    // The share of the preparation that has passed: from 100 until 160, tick 130 fills half of the
    // bar.
    hud.bar(
      x - 46,
      y - 36,
      92,
      12,
      (world.state.tick - prep.from) / (prep.until - prep.from),
      '#e0483a',
      'rgba(40,8,12,0.9)',
      ui.heads.warningOf(foe.uid),
    );
  }
}
function drawBubble({ hud }: UI, text: string, x: number, y: number): void {
  // The count must use the same width and size as the wrapping loop below, or the box would not
  // fit its rows.
  const lines = hud.wrapCount(text, 170, 11);
  const width = lines > 1 ? 182 : hud.measure(text, 11) + 14;
  // The box is pushed back inside the screen by 2 pixels at either side, while its little tail
  // stays at x, above the speaker.
  const [left, top] = [Math.max(2, Math.min(hud.w - width - 2, x - width / 2)), y - lines * 14 - 12];
  hud.rect(left, top, width, lines * 14 + 6, 'rgba(240,244,255,0.93)');
  hud.rect(x - 3, top + lines * 14 + 6, 6, 4, 'rgba(240,244,255,0.93)');
  const { pen } = hud;
  Object.assign(pen, {
    font: '11px Tahoma, Verdana, sans-serif',
    textAlign: 'left',
    textBaseline: 'top',
    fillStyle: '#1a2040',
  });
  let [line, row] = ['', 0];
  // The closing '\n' is no word but a signal that writes out the last row. A word wider than 170
  // still gets a row of its own, because an empty row takes whatever comes.
  for (const word of [...text.split(' '), '\n']) {
    const longer = line ? `${line} ${word}` : word;
    if (word !== '\n' && (!line || hud.measure(longer, 11) <= 170)) line = longer;
    else {
      pen.fillStyle = '#1a2040';
      pen.fillText(line, left + 7, top + 4 + row++ * 14);
      line = word;
    }
  }
}

// Frames of those who matter

function drawHero(ui: UI, hero: Hero): void {
  const { hud, icons } = ui;
  hud.panel(8, 8, 222, 66);
  icons.hero(hud, 42, 41, 25, { look: hero.sheet.look, race: hero.race });
  hud.text(`${hero.name}`, 76, 13, '#ffffff', { bold: true });
  hud.text(`${hero.lvl}`, 222, 13, '#f0d890', { bold: true, align: 'right' });
  const most = stat(hero, 'maxHp');
  // Health is rounded up, so somebody alive with 0.3 left reads 1 and not 0.
  hud.bar(74, 29, 150, 14, hero.hp / most, '#3ab85a', undefined, `${Math.ceil(hero.hp)} / ${Math.round(most)}`);
  // The divisor is at least 1, which keeps a maximum of zero from spoiling the bar.
  hud.bar(
    74,
    45,
    150,
    11,
    hero.res / Math.max(1, resMax(hero)),
    PATHS[hero.path].isRage ? '#d8483a' : '#3a7ae0',
    undefined,
    `${resourceName(hero)} ${Math.floor(hero.res)}`,
  );
  // The energy bar appears from the level of the ultimate on, and changes colour once it is full.
  if (hero.lvl >= FIGHT.ultimate)
    hud.bar(74, 58, 150, 7, hero.energy / FIGHT.energyMost, hero.energy >= FIGHT.energyMost ? '#ffe060' : '#b080ff');
  if (hero.inCombat) hud.text('⚔', 12, 12, '#ff7060', { size: 14 });
  if (hero.sheet.rested > 0) hud.text('☾', 12, 58, '#9adfff', { size: 12 });
  drawAuras(ui, hero, 10, 80);
  // Choosing oneself shows no second frame, since drawTarget leaves out the hero.
  hud.area(8, 8, 222, 66, () => ui.cmd({ t: 'target', uid: hero.uid }));
}
/** What is no ability and no trouble, either. */
const otherAuras: Readonly<Record<string, string>> = {
  taunt: 'занят',
  calm: 'отдышаться: пока не начнёте сами, вас не замечают',
};
/**
 * Abilities and troubles are found by the aura's key, the remaining ones by its kind k. An unknown
 * aura gets empty texts rather than an error.
 */
const auraText = ({ key, k }: Aura): { name: string; about: string } =>
  ABILITIES[key] ?? TROUBLES[key as TroubleId] ?? { name: otherAuras[k] ?? '', about: '' };
function drawAuras({ hud, icons, world, controls: { mouse } }: UI, who: Fighter, x: number, y: number): void {
  // Eight at most, 24 pixels apart: an icon of 21 and a gap of 3, where the mouse shows no tip.
  for (const [at, aura] of who.auras.slice(0, 8).entries()) {
    const left = x + at * 24;
    icons.ability(hud, aura.key, left, y, 21);
    // Ticks become seconds, rounded up, and an aura already past its end shows 0 instead of a
    // negative number.
    hud.text(String(Math.max(0, Math.ceil((aura.until - world.state.tick) / sec(1)))), left + 20, y + 21, '#ffffff', {
      size: 9,
      align: 'right',
      base: 'bottom',
    });
    if ((aura.stacks ?? 1) > 1) hud.text(String(aura.stacks), left + 2, y + 1, '#ffe060', { size: 9, bold: true });
    if (mouse.hx >= left && mouse.hx < left + 21 && mouse.hy >= y && mouse.hy < y + 21)
      hud.showTip(mouse.hx, mouse.hy, [{ text: auraText(aura).name, bold: true }, { text: auraText(aura).about }]);
  }
}

function drawTarget(ui: UI, hero: Hero): void {
  const target = ui.world.byUid(hero.target);
  // A uid that no longer finds anybody simply gives no frame.
  if (!target || target === hero) return;
  const { hud, icons } = ui;
  const x = 240;
  hud.panel(x, 8, 206, 52);
  // Heroes without comp are drawn from their own look, companions and people as persons, and
  // whatever is left as a creature by its model.
  if (target.kind === 'hero' && !target.comp)
    icons.hero(hud, x + 26, 34, 18, { look: target.sheet.look, race: target.race });
  else if (target.kind === 'hero') icons.person(hud, x + 26, 34, 18, target.comp);
  else if (target.kind === 'npc' && isPerson(target.look)) icons.person(hud, x + 26, 34, 18, target.look);
  else {
    const model = target.kind === 'foe' ? FOES[target.id]!.shape : MODEL_IDS[target.look];
    icons.creature(hud, x + 26, 34, 18, model, target.h);
  }
  hud.text(target.name, x + 52, 13, target.kind === 'foe' ? '#ffb8a0' : '#ffffff', { bold: true, size: 11 });
  // Things have no health, casts or auras to show, so the frame ends here before stat is asked.
  if (target.kind === 'obj') return;
  const most = stat(target, 'maxHp');
  hud.bar(
    x + 52,
    28,
    146,
    12,
    target.hp / most,
    target.kind === 'foe' ? '#d84a3a' : '#3ab85a',
    undefined,
    `${Math.ceil(target.hp)}`,
  );
  if (target.kind === 'foe')
    hud.bar(
      x + 52,
      42,
      146,
      6,
      target.tough / target.toughMax,
      target.brokenUntil > ui.world.state.tick ? '#ff5060' : '#c8d0e0',
    );
  if (target.kind === 'hero' && target.cast)
    hud.text(ABILITIES[target.cast.ab]!.name, x + 52, 42, '#c8d0e0', { size: 10 });
  // Marks can be set by the owner of the party alone, and on a living foe.
  if (target.kind === 'foe' && ui.world.state.party?.owner === hero.uid && !target.dead) {
    // The leader tells the others whom to take first, and whom to leave alone.
    const { first, stop } = ui.world.state.party;
    // Pressing the mark a foe already carries sends uid 0, which takes it away.
    hud.button(x + 210, 8, 78, 20, '⚑ его', first === target.uid, () =>
      ui.cmd({ t: 'mark', uid: first === target.uid ? 0 : target.uid, m: 'first' }),
    );
    hud.button(x + 210, 31, 78, 20, '✕ не его', stop === target.uid, () =>
      ui.cmd({ t: 'mark', uid: stop === target.uid ? 0 : target.uid, m: 'stop' }),
    );
  }
  drawAuras(ui, target, x + 2, 64);
}

function drawParty(ui: UI, hero: Hero): void {
  const { hud, icons, world } = ui;
  for (const [at, friend] of companionsOf(world, hero).entries()) {
    // The first row begins at 110, just below the hero's auras, which end at 80 + 21 = 101. Each
    // row is a panel of 38 and a gap of 6.
    const y = 110 + at * 44;
    hud.panel(8, y, 150, 38);
    icons.person(hud, 28, y + 19, 14, friend.comp);
    hud.text(friend.name, 48, y + 4, friend.dead ? '#ff7060' : '#ffffff', { size: 11, bold: true });
    hud.bar(48, y + 18, 104, 9, friend.hp / stat(friend, 'maxHp'), '#3ab85a');
    hud.bar(
      48,
      y + 28,
      104,
      5,
      friend.res / Math.max(1, resMax(friend)),
      PATHS[friend.path].isRage ? '#d8483a' : '#3a7ae0',
    );
    hud.area(8, y, 150, 38, () => ui.cmd({ t: 'target', uid: friend.uid }));
  }
}

// The keys below

const slot = 40;
function drawBar(ui: UI, hero: Hero, w: number, h: number): void {
  const { hud, icons, world, settings } = ui;
  // Twelve slots with gaps of 3 must fit with 20 to spare at each side. At w = 500 that is
  // floor(460 / 12 - 3) = 35, and the row starts at 22; a wide screen stays at 40.
  const size = Math.min(slot, Math.floor((w - 40) / 12 - 3));
  const left = (w - 12 * (size + 3)) / 2;
  const top = h - size - 40;
  const { tick } = world.state;
  for (const [at, id] of ui.bar.heroUi().bar.entries()) {
    const x = left + at * (size + 3);
    // Empty slots report their place as well, before the check for an ability, so the bar knows
    // all of them.
    ui.bar.standsAt(at, { x, y: top, w: size, h: size });
    hud.rect(x, top, size, size, 'rgba(12,16,34,0.8)');
    hud.pen.strokeStyle = 'rgba(216,191,114,0.5)';
    hud.pen.strokeRect(x + 0.5, top + 0.5, size - 1, size - 1);
    const ability = id ? ABILITIES[id] : undefined;
    if (ability && id) {
      const isKnown = hero.sheet.learned[id];
      const why = whyNot(world, hero, ability, resolveTarget(world, hero, ability, 0));
      // The sign is dimmed for an unknown ability or a lasting obstacle. Being busy, cooling down
      // or lacking a target does not dim it; the shade below tells of the waiting.
      icons.ability(
        hud,
        id,
        x + 1,
        top + 1,
        size - 2,
        !isKnown || (why !== undefined && !['busy', 'cooldown', 'target'].includes(why)),
      );
      // Whichever wait is longer counts, its own or the common one. At tick 100, with its own
      // until 220 and the common one until 130, 120 ticks are left.
      const left1 = Math.max((hero.cds[id] ?? 0) - tick, hero.gcdUntil - tick);
      // The whole must belong to the wait being shown: its own cooldown while that runs, otherwise
      // the common one. The share is capped at 1 below, as the common wait may outlast a short
      // cooldown.
      const whole = (hero.cds[id] ?? 0) > tick ? sec(ability.cd) : sec(FIGHT.gcd);
      if (left1 > 0 && isKnown) {
        hud.rect(x + 1, top + 1, size - 2, (size - 2) * Math.min(1, left1 / whole), 'rgba(4,6,16,0.74)');
        // Short waits get the shade without a number. From 46 ticks on the number is ticks / 30
        // rounded up, so 46 reads 2.
        if (left1 > 45)
          hud.text(String(Math.ceil(left1 / 30)), x + size / 2, top + size / 2, '#ffffff', {
            align: 'center',
            base: 'middle',
            bold: true,
            size: 14,
          });
      }
      if (!isKnown) {
        // Under the sign, or neither can be read.
        hud.rect(x + 1, top + size - 13, size - 2, 12, 'rgba(4,6,16,0.85)');
        hud.text(`ур.${ability.lvl}`, x + size / 2, top + size - 7, '#e8dcb8', {
          align: 'center',
          base: 'middle',
          size: 10,
        });
      }
      // The first deed uses the slot, the second hands its ability to the bar to be carried. Empty
      // slots have neither.
      hud.area(
        x,
        top,
        size,
        size,
        () => ui.bar.useSlot(at),
        () => ui.bar.carry(id, at),
      );
      if (ui.controls.isOver(x, top, size, size))
        hud.showTip(ui.controls.mouse.hx, ui.controls.mouse.hy, abilityTip(id));
    }
    // Written last so that shade and sign do not cover it. Slots count from 0, their key actions
    // from 1: bar1 for the first.
    hud.text(keyLabel(keyOf(settings, `bar${at + 1}`)), x + 3, top + 2, '#f0d890', { size: 11, bold: true });
  }
  const need = xpNeed(hero.sheet.lvl);
  const wide = 12 * (size + 3) - 3;
  // With no further need of experience the rail is shown full, which also avoids dividing by zero.
  hud.railBar(left, top - 18, wide, need ? hero.sheet.xp / need : 1);
  if (ui.controls.isOver(left, top - 28, wide, 22))
    hud.showTip(ui.controls.mouse.hx, ui.controls.mouse.hy, [
      { text: need ? `Опыт ${hero.sheet.xp} из ${need}` : 'Дальше рельсов нет', bold: true },
      {
        text:
          hero.sheet.rested >= 1
            ? `Отдых: +${Math.floor(hero.sheet.rested)} за врагов`
            : 'Выйдите из игры у кровати, и отдых поможет учиться',
      },
    ]);
  // A cast whose end has come is no longer drawn, even if it still hangs on the hero.
  if (hero.cast && hero.cast.until > tick)
    hud.bar(
      w / 2 - 110,
      top - 62,
      220,
      18,
      (tick - hero.cast.from) / (hero.cast.until - hero.cast.from),
      '#e0b040',
      undefined,
      ABILITIES[hero.cast.ab]!.name,
    );
}

/** What the key for everything would do now. */
function drawMeant(ui: UI, w: number, h: number): void {
  // An open window or a running cast hides the line.
  const actor = ui.win || ui.hero.cast ? undefined : ui.signs.meant;
  if (!actor) return;
  const thing = actor.kind === 'obj' ? ui.world.zone.objects.find(({ id }) => id === actor.id) : undefined;
  // For a thing, giving goes before being looked at, and one with neither is merely touched.
  const deed = {
    hero: '',
    npc: 'поговорить',
    foe: actor.dead ? 'забрать добычу' : 'ударить',
    obj: thing?.give ? 'взять' : thing?.act ? 'посмотреть' : 'потрогать',
  }[actor.kind];
  const text = `${ui.label('act')}: ${deed} (${actor.name})`;
  const width = ui.hud.measure(text, 13) + 20;
  // Reckoned with the full slot size, the strip fills h - 124 to h - 104: right under the cast bar
  // and above the rail at h - 98.
  const y = h - slot - 84;
  ui.hud.rect((w - width) / 2, y, width, 20, 'rgba(8,10,26,0.7)');
  ui.hud.text(text, w / 2, y + 3, '#f0d890', { align: 'center', size: 13 });
}

function drawMinimap(ui: UI, hero: Hero, w: number): void {
  const { hud, world } = ui;
  const size = 138;
  const [x, y] = [w - size - 10, 26];
  const { pen } = hud;
  hud.panel(x - 3, y - 20, size + 6, size + 25);
  // The first area that holds the hero gives the title. The bounds themselves do not count as
  // inside, and outside of all areas the zone's name stands in.
  const area = world.zone.areas.find(({ x0, x1, z0, z1 }) => hero.x > x0 && hero.x < x1 && hero.z > z0 && hero.z < z1);
  hud.text(area?.name ?? zoneName(world.state.zone), x + size / 2, y - 15, '#f0d890', {
    align: 'center',
    size: 11,
    bold: true,
  });
  // The clip cuts boxes and signs at the frame. It must be undone by the restore below, or
  // everything drawn afterwards would be cut to the minimap too.
  pen.save();
  pen.beginPath();
  pen.rect(x, y, size, size);
  pen.clip();
  hud.rect(x, y, size, size, '#0c1226');
  const k = 2.1;
  // The hero stays in the middle and the plan slides beneath. At 2.1 pixels a unit, the 69 pixels
  // to each edge show about 33 units.
  const map = {
    k,
    px: (at: number) => x + size / 2 + (at - hero.x) * k,
    pz: (at: number) => y + size / 2 + (at - hero.z) * k,
  };
  // The boxes of the world are drawn here, not the zone's own list that the plan would otherwise
  // take.
  drawZonePlan(hud, map, [x, y, size, size], world.zone, world.boxes);
  drawPoints(ui, map, 0.9);
  drawArrow(hud, x + size / 2, y + size / 2, hero.yaw, 7);
  pen.restore();
  hud.area(x, y, size, size, () => ui.toggle('map'));
}

/** People with errands, places of errands, anchors and friends. */
export function drawPoints(ui: UI, map: ReturnType<typeof mapTransform>, scale: number): void {
  const { hud, world, hero } = ui;
  const dot = (at: { x: number; z: number }, sign: string, colour: string, size = 12) =>
    hud.text(sign, map.px(at.x), map.pz(at.z), colour, {
      align: 'center',
      base: 'middle',
      bold: true,
      size: size * scale,
    });
  // An errand merely under way gets the same small dot as no errand; only handing in and offers
  // stand out on a plan.
  for (const npc of world.npcs()) {
    const state = ui.signs.markOf(npc.id);
    if (state === 'ready') dot(npc, '?', '#ffe060', 16);
    else if (state === 'offer') dot(npc, '!', '#ffe060', 16);
    else dot(npc, '•', '#a0d8a0', 10);
  }
  for (const thing of world.things())
    if (wantsObject(hero.sheet, thing.id) && thing.hiddenUntil <= world.state.tick) dot(thing, '✦', '#a0ffb0');
  // Goals that ask for an item cannot be pointed at directly, so the living foes that drop it as a
  // quest item are marked instead.
  for (const { item } of Object.keys(hero.sheet.quests).flatMap((id) => QUESTS[id]!.goals))
    if (item)
      for (const foe of world.foes())
        if (!foe.dead && FOES[foe.id]!.drops.some((drop) => drop.isQuest && drop.item === item))
          dot(foe, '•', '#ff8070', 11);
  for (const id of Object.keys(hero.sheet.quests)) {
    const place = ui.signs.guideTo(id);
    if (place) dot(place, '◎', '#f0d890', 13);
  }
  // Anchors of other zones are left out, as their coordinates would mean nothing on this plan, and
  // so are those the sheet does not have.
  for (const anchor of Object.values(ANCHORS))
    if (anchor.zone === world.state.zone && hero.sheet.anchors[anchor.id]) dot(anchor, '⚓', '#7ad8ff');
  for (const friend of companionsOf(world, hero)) dot(friend, '●', '#9adfff', 9);
  if (hero.corpse) dot(hero.corpse, '✝', '#ffffff', 15);
}

/** An arrow along the way to where it goes on, and how far that is; or to which zone it leads. */
function drawGuide({ hud, hero, scene: { cam } }: UI, guide: Guide, x: number, y: number): void {
  if (!guide) return;
  const { next, away, zone } = guide;
  // The name of another zone takes precedence over the distance; under 4 it says that one is
  // there, otherwise it gives rounded metres.
  hud.text(zone ?? (away < 4 ? 'тут' : `${Math.round(away)} м`), x - 10, y, zone ? '#7ad8ff' : '#a8b0c8', {
    align: 'right',
    base: 'middle',
    size: 10,
  });
  // Taking the camera's yaw away makes up mean straight ahead on the screen. With the camera at
  // yaw 0, a point with smaller z gives 0 and an arrow up, one with larger x gives a quarter turn
  // to the right.
  drawArrow(hud, x, y, Math.atan2(next.x - hero.x, -(next.z - hero.z)) - cam.yaw, 7);
}

/** What one has promised, at most five things at once. */
export function drawTracker(ui: UI, w: number): void {
  const { hud, hero } = ui;
  const { sheet } = hero;
  const hidden = new Set(ui.bar.heroUi().untracked);
  const x = w - 250;
  let y = 210;
  // An offer waiting somewhere is shown only while no errand is taken, so it cannot overlap the
  // list, which starts at the same height.
  const waiting = Object.keys(sheet.quests).length ? undefined : ui.signs.waiting;
  if (waiting) {
    hud.rect(x - 62, y - 2, 306, 33, 'rgba(8,10,26,0.5)');
    drawGuide(ui, waiting.guide, x - 12, y + 7);
    hud.text('есть дело', x, y, '#f0d890', { bold: true });
    hud.text(`  ${npcName(waiting.giver)}`, x, y + 16, '#c8d0e0', { size: 11 });
  }
  // Untracked errands are dropped before the cut to five, so they take no places from the others.
  for (const id of Object.keys(sheet.quests)
    .filter((quest) => !hidden.has(quest))
    .slice(0, 5)) {
    const quest = QUESTS[id]!;
    const isReady = questReady(sheet, id);
    const top = y;
    // Finished goals get no row, and the backing must be sized by the same count: two open goals
    // need 18 + 30 = 48.
    const open = quest.goals.filter((goal, at) => goalProgress(sheet, id, at) < goalNeed(goal)).length;
    hud.rect(x - 62, y - 2, 306, 18 + 15 * (isReady ? 1 : open), 'rgba(8,10,26,0.5)');
    drawGuide(ui, ui.signs.guideTo(id), x - 12, y + 7);
    hud.text(isReady ? `${quest.name}: сдать` : quest.name, x, y, isReady ? '#a0ffb0' : '#f0d890', { bold: true });
    y += 16;
    if (isReady) {
      hud.text(`  ${npcName(quest.turnIn)}`, x, y, '#c8d0e0', { size: 11 });
      y += 15;
    } else
      for (const [at, goal] of quest.goals.entries()) {
        const [have, need] = [goalProgress(sheet, id, at), goalNeed(goal)];
        if (have >= need) continue;
        hud.text(`  ${goal.text}${need > 1 ? `: ${have}/${need}` : ''}`, x, y, '#e0e4ee', { size: 11 });
        y += 15;
      }
    // The area comes after the rows, because only now is the height known.
    hud.area(x, top, 240, y - top, () => ui.openQuest(id));
    y += 4;
  }
}

function drawChat(ui: UI, h: number): void {
  const { hud, chat, time } = ui;
  const width = Math.min(330, hud.w * 0.36);
  let y = h - 106;
  // The newest line is placed first, at the bottom, and older ones are stacked upwards. The first
  // that is too old ends the loop, as those after it came earlier still.
  for (const { text, colour, t } of chat.lines.slice(-9).reverse()) {
    const age = time - t;
    if (age > 22) break;
    const lines = hud.wrapCount(text, width, 11);
    y -= lines * 14;
    // Chat stops at the middle of the screen, however many lines are left.
    if (y < h * 0.5) break;
    // Lines stay full until an age of 18 and fade until 22: at 20 the alpha is 0.5.
    hud.pen.globalAlpha = Math.min(1, (22 - age) / 4);
    hud.rect(6, y - 1, width + 12, lines * 14, 'rgba(8,10,26,0.45)');
    hud.wrapText(text, 12, y, width, colour, 11);
  }
  // The pen is shared, so whatever is drawn next would be pale without this.
  hud.pen.globalAlpha = 1;
}

function drawMessages(ui: UI, hero: Hero, w: number, h: number): void {
  const { hud, time, denyMsg, banner, leaving } = ui;
  if (denyMsg && time - denyMsg.t < 2.4)
    hud.text(denyMsg.text, w / 2, h * 0.24, '#ff8a7a', { align: 'center', size: 14, bold: true });
  if (banner && time - banner.t < 4.5) {
    // The smallest of three wins: it grows in a third of a unit of time, stays at 1, and fades
    // near the end. At 0.1 it is 0.3, at 4.0 it is 0.7.
    hud.pen.globalAlpha = Math.min(1, (time - banner.t) * 3, (4.5 - (time - banner.t)) * 1.4);
    hud.text(banner.text, w / 2, h * 0.15, banner.colour, { align: 'center', size: 24, bold: true });
    if (banner.under) hud.text(banner.under, w / 2, h * 0.15 + 30, '#e8ecf4', { align: 'center', size: 13 });
    hud.pen.globalAlpha = 1;
  }
  if (leaving)
    hud.text(
      `Выход через ${Math.max(0, Math.ceil(20 - (time - leaving.t)))}. Встаньте, чтобы остаться`,
      w / 2,
      h * 0.3,
      '#f0d890',
      { align: 'center', size: 14 },
    );
  // The fallen hero chooses between walking back as a ghost and waking at the entrance; both
  // buttons send a release and differ in its mode.
  if (hero.dead) {
    hud.panel(w / 2 - 170, h * 0.36, 340, 96);
    hud.text('Вы прилегли. Бывает', w / 2, h * 0.36 + 14, '#ffffff', { align: 'center', size: 16, bold: true });
    hud.button(w / 2 - 158, h * 0.36 + 50, 150, 30, 'Вернуться к телу', true, () =>
      ui.cmd({ t: 'release', mode: 'ghost' }),
    );
    hud.button(w / 2 + 8, h * 0.36 + 50, 150, 30, 'Очнуться у входа', false, () =>
      ui.cmd({ t: 'release', mode: 'spawn' }),
    );
  }
  if (hero.ghost && hero.corpse) {
    // The button to rise appears within FIGHT.revive of the body. Farther off, the panel is lower
    // and holds the arrow of the way back, with the text moved 26 to the right to make room.
    const isNear = flat(hero, hero.corpse) <= FIGHT.revive;
    hud.panel(w / 2 - 130, h * 0.2, 260, isNear ? 62 : 34);
    const text = isNear ? 'Вот вы где' : 'К телу. На карте там крест';
    hud.text(text, w / 2 + (isNear ? 0 : 26), h * 0.2 + 10, '#d8e8ff', { align: 'center' });
    if (!isNear) drawGuide(ui, ui.signs.wayBack, w / 2 - 78, h * 0.2 + 17);
    if (isNear) hud.button(w / 2 - 70, h * 0.2 + 28, 140, 26, 'Встать', true, () => ui.cmd({ t: 'revive' }));
  }
}
