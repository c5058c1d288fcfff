/** Takes the room that is left. */
export const fill = { flex: 1 } as const;
