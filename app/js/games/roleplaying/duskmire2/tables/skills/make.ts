import type { ClassId, Skill, SkillKind } from '../../rules/types.ts';

interface Row {
  id: string;
  name: string;
  place: readonly [row: number, column: number];
  kind: SkillKind;
  icon: string;
  info: string;
  more?: Partial<Skill>;
}

/** The three trees of a class. */
export const trees = (cls: ClassId, ...all: readonly (readonly Row[])[]): Skill[] =>
  all.flatMap((rows, tree) =>
    rows.map(({ id, name, place: [row, col], kind, icon, info, more }) => ({
      id,
      name,
      cls,
      tree,
      row,
      col,
      kind,
      icon,
      info,
      ...more,
    })),
  );
