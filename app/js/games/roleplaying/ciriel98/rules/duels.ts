/*
 * Gives certain fights their own turns and endings on top of the ordinary battle rules. The hooks
 * of a duel read the units' health, change the battle in place and push what happened onto the
 * events. An early ending goes through one shared helper, which closes the battle and makes check
 * return true. The flag battle.thrown marks a one-time turn as spent, so it has to survive from
 * one call to the next.
 */
import type { Battle, Plan, Question } from './battle.ts';
import type { BattleEvent, Unit } from './unit.ts';

export interface Duel {
  /**
   * True means this call has ended the battle; a check that only asks a question returns false.
   */
  check?(battle: Battle, events: BattleEvent[]): boolean;
  answer?(battle: Battle, question: Question, id: string, events: BattleEvent[]): void;
  afterAct?(battle: Battle, unit: Unit, command: string, events: BattleEvent[]): void;
  /**
   * These thresholds are shares of maxhp, from 0 to 1.
   */
  throwAt?: number;
  handAt?: number;
  yieldAt?: number;
}

/**
 * Matches the start of the key and takes the first hit. Fallen units are found too, so callers
 * look at hp themselves.
 */
const foe = (battle: Battle, key: string) =>
  battle.units.find((unit) => unit.side === 'enemy' && unit.key.startsWith(key));

/** The fight is over before anybody has won it. */
function end(battle: Battle, outcome: string, who: string, text: string, events: BattleEvent[]): true {
  battle.over = 'end';
  battle.outcome = outcome;
  battle.rewards = battle.reward();
  events.push({ type: 'line', who, text });
  return true;
}

/** The warriors with staffs: two blows, then one all around. */
export function drakhunPlan(battle: Battle, unit: Unit): Plan {
  // Hidden heroes cannot be chosen. With nobody in sight the unit waits and its cycle stands
  // still, so the sweep is not used up on an empty room.
  const seen = battle.heroes.filter(({ hidden }) => !hidden);
  if (seen.length === 0) return { skill: 'wait' };
  unit.cycle++;
  const heroine = seen.find(({ id }) => id === 'ciriel');
  // Vorrak goes for the heroine while she can be seen; the others pick at random, which needs
  // rnd01 to stay below 1.
  const target = unit.key === 'vorrak' ? (heroine ?? seen[0]!) : seen[Math.floor(battle.rnd01() * seen.length)]!;
  // Cycles 1 and 2 give a staff blow, cycle 3 the sweep, then it starts over.
  return { skill: unit.cycle % 3 === 0 ? 'staffsweep' : 'staff', target: target.id };
}

const kvarn: Duel = {
  throwAt: 0.5,
  afterAct(battle, _unit, _command, events) {
    const machine = foe(battle, 'kvarn');
    if (battle.thrown || battle.over || !machine || machine.hp <= 0) return;
    // With maxhp 200 the throw comes at 100 hp or less and costs 30.
    if (machine.hp > kvarn.throwAt! * machine.maxhp) return;
    battle.thrown = true;
    events.push({
      type: 'line',
      who: 'brannock',
      text: 'Подержи миску. Браннок берёт машину за ногу, как берут табурет, и ставит её в другой угол. Сверху вниз.',
    });
    const dmg = Math.round(machine.maxhp * 0.15);
    events.push({ type: 'hit', who: '', target: machine.id, hit: { dmg, skill: 'push' } });
    battle.hurt(machine, dmg, events);
    // The throw itself may finish the machine, and then there is nothing left to stun.
    if (!battle.active(machine)) return;
    machine.status.stun = 1;
    events.push({ type: 'status', target: machine.id, status: 'stun' });
  },
};

const grusk: Duel = {
  handAt: 0.2,
  check(battle, events) {
    const warrior = foe(battle, 'grusk');
    if (battle.over || !battle.active(warrior) || warrior.hp > grusk.handAt! * warrior.maxhp) return false;
    return end(
      battle,
      'hand',
      '-',
      'Клинок проходит ниже, чем вы метили. Шест катится к двери. Груск смотрит, куда он укатился, и не наклоняется: поднимать его он привык правой.',
      events,
    );
  },
};

const spar: Duel = {
  yieldAt: 0.2,
  check(battle, events) {
    const partner = foe(battle, 'kestor_spar');
    const { ciriel } = battle;
    if (battle.over || !partner || !ciriel) return false;
    const flag = battle.groupId === 'kestor_spar' ? 'duel_spar' : `duel_${battle.groupId}`;
    const isBeaten = (unit: Unit) => unit.hp <= spar.yieldAt! * unit.maxhp;
    // The last blow may have taken the loser to 0 or marked them gone. Both are undone before the
    // end, so a sparring partner leaves on at least 1 hp.
    const finish = (loser: Unit, outcome: string, who: string, text: string) => {
      loser.hp = Math.max(1, loser.hp);
      delete loser.gone;
      battle.S.flags[flag] = outcome;
      return end(battle, outcome, who, text, events);
    };
    // The partner is looked at first, so if both are down to a fifth, the heroine wins.
    if (isBeaten(partner)) {
      return finish(
        partner,
        'won',
        'kestor',
        'Хватит. У меня шнурок развязался. Ещё на третьем ударе, просто неловко было говорить.',
      );
    }
    if (isBeaten(ciriel)) {
      return finish(ciriel, 'lost', 'ciriel', 'Хватит. Что-то солнце в глаза. Да, я вижу, что дождь.');
    }
    return false;
  },
};

const forest: Duel = {
  check(battle, events) {
    const machine = foe(battle, 'sec_mech');
    if (battle.over || !machine || machine.hp > 0) return false;
    // When the machine falls, all remaining enemies leave as fled, and this is set before end()
    // works out the rewards.
    for (const unit of battle.enemies) unit.gone = 'fled';
    return end(
      battle,
      'mirval',
      'mirval',
      'За железо я расписывалась, за вас нет. Мирваль поправляет ремень ранца и уходит над ёлками, стряхивая иголки на всех.',
      events,
    );
  },
};

const vorrak: Duel = {
  yieldAt: 0.15,
  handAt: 0.55,
  check(battle, events) {
    const warrior = foe(battle, 'vorrak');
    if (battle.over || !warrior) return false;
    // Yielding is tested before the question: a blow from 60% straight to 10% ends the fight and
    // nothing is asked.
    if (warrior.hp <= vorrak.yieldAt! * warrior.maxhp) {
      warrior.hp = Math.max(1, warrior.hp);
      delete warrior.gone;
      return end(battle, 'dam', 'vorrak', 'Слышишь? Он опускает шест и наклоняет голову к стене. Она капает.', events);
    }
    if (battle.thrown || warrior.hp > vorrak.handAt! * warrior.maxhp) return false;
    // Without this mark the question would come back at every check below 55%.
    battle.thrown = true;
    battle.ask = {
      text: 'Воррак отступает на шаг. «Ты хоть ела сегодня?»',
      options: [
        { id: 'bread', name: '«Пополам?» Разломить лепёшку' },
        { id: 'blade', name: 'Ударить, пока он спрашивает' },
        { id: 'wait', name: 'Отдышаться' },
      ],
    };
    events.push({ type: 'ask', text: battle.ask.text });
    return false;
  },
  answer(battle, _question, id, events) {
    const warrior = foe(battle, 'vorrak')!;
    const { ciriel } = battle;
    if (id === 'blade') {
      battle.darkDelta += 8;
      if (ciriel) battle.strike(ciriel, warrior, 'fling', events);
      return;
    }
    // Any answer but the blade gives a rest. At maxhp 80 bread heals 28 and waiting 16, and only
    // bread disarms him.
    const share = id === 'bread' ? 0.35 : 0.2;
    for (const unit of battle.heroes)
      battle.heal(unit, Math.round(unit.maxhp * share), id === 'bread' ? 10 : 4, events);
    if (id === 'bread') warrior.disarmed = 4;
  },
};

export const DUELS: Readonly<Record<string, Duel>> = { kvarn, grusk, spar, forest, vorrak };
