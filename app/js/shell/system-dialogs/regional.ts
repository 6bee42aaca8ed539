export function openRegionalSettings(..._what: unknown[]): void {}
