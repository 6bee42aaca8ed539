/** How somebody would rather fight, beside how well he does it; 1 is as everybody. */
export interface Nature {
  /** How long he waits before he begins. */
  patience: number;
  /** How much he likes throws, low blows, strings and his own stance. */
  grip: number;
  low: number;
  string: number;
  stance: number;
  /** Walks at his opponent, or lets him come. */
  press: number;
}
const usual: Nature = { patience: 1, grip: 1, low: 1, string: 1, stance: 1, press: 1 };

const natures: Readonly<Record<string, Partial<Nature>>> = {
  zinaida: { patience: 1.25, press: 0.7 },
  ernest: { patience: 1.5, press: 0.2, stance: 3 },
  gavrila: { patience: 0.8, press: 1.7 },
  magda: { patience: 1.3, press: 0.9, stance: 2 },
  bruno: { patience: 0.85, string: 2, press: 1.5 },
  mirra: { string: 1.3 },
  otilia: { string: 1.8, low: 1.2, press: 0.8 },
  baltazar: { patience: 1.1, grip: 1.4, press: 1.2 },
  lukerya: { patience: 0.75, string: 1.6, low: 1.3, press: 0.9 },
  khariton: { grip: 2.6, press: 1.6 },
  sabina: { stance: 2.4, low: 1.3 },
  tikhon: { patience: 1.2, stance: 2.4, press: 0.6 },
  agnia: { patience: 0.85, press: 1.8 },
  genzo: { patience: 1.25, press: 0.5, stance: 2 },
  yarmila: { press: 1.4, string: 0.8 },
  valdemar: { stance: 2.2, string: 1.3, press: 0.7 },
  strazh: { patience: 1.2, press: 0.4, stance: 2.4 },
  colossus: { grip: 1.8, press: 1.4 },
  colossus2: { string: 1.6, press: 1.4, patience: 0.85 },
  liu: { low: 2.2, patience: 0.9 },
};
const known = new Map<string, Nature>();
export function natureOf(id: string): Nature {
  let nature = known.get(id);
  if (!nature) known.set(id, (nature = { ...usual, ...natures[id] }));
  return nature;
}
