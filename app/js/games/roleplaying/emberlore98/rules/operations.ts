/**
 * Files of functions that take a game become its own operations: `healEnt(game, c, 10)` can then be
 * written `game.healEnt(c, 10)`, from anywhere and without an import in a circle.
 */
type Operation<F> = F extends (owner: never, ...rest: infer Words) => infer Result ? (...rest: Words) => Result : never;
export type Operations<File> = { [Name in keyof File]: Operation<File[Name]> };

export function lend(prototype: object, files: readonly object[]): void {
  for (const file of files)
    for (const [name, operation] of Object.entries(file))
      if (typeof operation === 'function' && !(name in prototype))
        Object.defineProperty(prototype, name, {
          value(this: unknown, ...words: unknown[]) {
            return (operation as (...all: unknown[]) => unknown)(this, ...words);
          },
        });
}
