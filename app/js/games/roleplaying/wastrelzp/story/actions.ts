import { siteToWorld } from '../land/sites.ts';
import type { Actor } from '../rules/actor.ts';
import { enterCombat } from '../rules/alarm.ts';
import { dismiss, findActor, recruit } from '../rules/companions.ts';
import { ahead } from '../rules/core.ts';
import { addRep } from '../rules/factions.ts';
import { DEATHS, type Game } from '../rules/game.ts';
import { applyRadSickness } from '../rules/harm.ts';
import { setStage, stage } from '../rules/quests.ts';

interface Context {
  actor: Actor | undefined;
}
type Action = (game: Game, context: Context, args: readonly string[]) => unknown;

function cardFromChest(game: Game): void {
  for (const { objects } of game.cells.values())
    for (const object of objects)
      if (object.id === 'firma_chest' && object.inv) object.inv = object.inv.filter(({ id }) => id !== 'perfokarta');
  if (!game.player.has('perfokarta')) game.player.give('perfokarta');
  game.msg('Перфокарта АСУ «Днепр» — получено.', 'item');
  setStage(game, 'mq04', 50);
}

/** Who lost his champion packs his trunk, and is not seen on the island again. */
function firmaLeaves(game: Game): void {
  const firma = findActor(game, 'firma');
  if (!firma || firma.dead) return;
  game.flags.firmaGone = true;
  game.later(game.ui ? 6 : 0.1, () => {
    firma.hidden = true;
  });
}

DEATHS.nechuy = (game) => {
  game.msg('Есаул Нечуй повержен. Бог рассудил.', 'quest');
  cardFromChest(game);
  addRep(game, 'sich', 10, 0);
  firmaLeaves(game);
};

const rounds: readonly (readonly string[])[] = [
  ['broiler', 'broiler', 'broiler', 'rooster'],
  ['medvedka', 'medvedka'],
  ['udarnik'],
];

export const ACTIONS: Readonly<Record<string, Action>> = {
  chargen(game) {
    game.later(0.15, () => {
      const done = () => {
        game.flags.chargenDone = true;
        setStage(game, 'mq01', 20);
      };
      if (!game.ui) return done();
      game.ui.openChargen(() => {
        done();
        const doctor = findActor(game, 'doctor');
        if (doctor) game.ui?.startDialogue(doctor);
      });
    });
    return 'end';
  },
  cardFromChest,
  duel(game) {
    const { player } = game;
    const [dx, dz] = ahead(player.yaw);
    const foe = game.spawnHuman('sichGuard', player.x + dx * 4, player.z + dz * 4, {
      ...{ id: 'nechuy', name: 'Есаул Нечуй', faction: 'coop', weapon: 'sabre', hostile: true, level: 7, hp: 150 },
      ...{ spawnKey: 'duel', onDeathId: 'nechuy' },
    });
    foe.duel = true;
    enterCombat(game, foe, player);
    setStage(game, 'mq04', 40);
    game.msg('Поединок по закону Сечи! Только холодное оружие — казаки смотрят.', 'warn');
    game.flags.duelOn = true;
    return 'end';
  },
  freePrisoners(game) {
    for (const cell of game.cells.values()) {
      for (const object of cell.objects) {
        if (!object.id.startsWith('kpz')) continue;
        game.flags[`unlocked_${object.id}`] = true;
        object.open = 1;
        if (object.solidRef) object.solidRef.disabled = true;
        game.navOf(cell).forget(object.x, object.z);
      }
      for (const actor of cell.actors) {
        if (actor.spawnKey !== 'prisoner') continue;
        if (actor.ai) Object.assign(actor.ai, { wander: 0, follow: game.player });
        actor.freed = true;
      }
    }
    if (stage(game, 'mq06s') === 10) setStage(game, 'mq06s', 20);
  },
  arena(game, _context, [round = '1']) {
    const { player, cell } = game;
    const { x, z } = cell.marks.B ?? { x: 12.5, z: 11.5 };
    Object.assign(player, { x: x - 3, z: z + 2, y: cell.cw.groundAt(x - 3, z + 2, 3), vx: 0, vz: 0 });
    for (const [i, kind] of (rounds[Number(round) - 1] ?? []).entries()) {
      const one = game.spawnCreature(kind, x + 2 + (i % 2) * 1.5, z - 2 - Math.floor(i / 2), {
        ...{ id: `arena${round}_${i}`, spawnKey: `arena${round}`, wander: 2 },
      });
      if (one.ai) one.ai.alerted = true;
    }
    game.flags.arenaRound = Number(round);
    game.msg('Бой начался! Публика ревёт.', 'warn');
    return 'end';
  },
  raid(game) {
    game.flags.raidDone = true;
    setStage(game, 'mq02', 15);
    const before = game.cell;
    game.cell = game.ext;
    try {
      for (let i = 0; i < 5; i++) {
        const [x, z] = siteToWorld('vozn', -78 - (i % 2) * 2, -4 + 2 * i);
        const one = game.spawnHuman('shpana', x, z, { id: `raid_${i}`, hostile: true, spawnKey: 'raid', wander: 4 });
        if (one.ai) Object.assign(one.ai, { alerted: true, home: siteToWorld('vozn', 0, 0) });
      }
    } finally {
      game.cell = before;
    }
    game.msg('Шпана идёт на Вознесенку!', 'warn');
  },
  heal({ player }) {
    player.hp = player.hpMax;
    player.healLimbs(true);
    player.rads = Math.min(player.rads, 40);
    applyRadSickness(player);
  },
  recruit(game, { actor }) {
    if (actor) recruit(game, actor);
  },
  dismiss(game, { actor }) {
    if (actor) dismiss(game, actor);
  },
  wait(_game, { actor }) {
    if (actor?.ai) actor.ai.wait = !actor.ai.wait;
  },
  hostile(game, { actor }) {
    if (!actor) return;
    actor.hostile = true;
    enterCombat(game, actor, game.player);
    return 'end';
  },
};
