/** On phones, a press takes no field's focus before it has ended. */
export const afterPress = (run: () => void) => run();
