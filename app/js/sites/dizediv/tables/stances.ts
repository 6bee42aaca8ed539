/*
 * Holds the price, the strength and the victories of each stance. Defeats are not written down but
 * follow from the other rows: guard and sidestep both list thrust, so thrust loses to them.
 * Between two different stances exactly one wins, and a change to one row must keep that true.
 */
import type { Stance } from '../records.ts';

interface StanceRow {
  name: string;
  stamCost: number;
  /** Share of one's harm that it does. */
  weight: number;
  /** Whom it beats, and how. */
  beats: Partial<Record<Stance, string>>;
}

/** Each beats two others and loses to two. */
export const STANCES: Readonly<Record<Stance, StanceRow>> = {
  thrust: {
    name: 'Укол',
    stamCost: 9,
    weight: 1,
    beats: { cleave: 'укол быстрее замаха', feint: 'пока хитрят, уже кольнули' },
  },
  cleave: {
    name: 'Размах',
    stamCost: 15,
    weight: 1.5,
    beats: { feint: 'размаху всё равно, куда обманывали', guard: 'размах сносит вместе с защитой' },
  },
  feint: {
    name: 'Обман',
    stamCost: 10,
    weight: 1.1,
    beats: { guard: 'закрылся не с той стороны', sidestep: 'отошёл прямо под удар' },
  },
  guard: {
    name: 'Глухая',
    stamCost: 0,
    weight: 0.6,
    beats: { sidestep: 'отойти дали, вернуться нет', thrust: 'укол увяз в защите' },
  },
  sidestep: {
    name: 'Вбок',
    stamCost: 8,
    weight: 0.9,
    beats: { thrust: 'укол ушёл в воздух', cleave: 'размах улетел мимо, и хозяин за ним' },
  },
};
/**
 * Object.keys is typed as plain strings, hence the cast.
 */
export const stanceIds = Object.keys(STANCES) as readonly Stance[];
