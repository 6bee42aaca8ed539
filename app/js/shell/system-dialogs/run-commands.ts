export function executeRunCommand(..._what: unknown[]): void {}
