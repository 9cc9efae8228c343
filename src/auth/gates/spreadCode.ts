/**
 * Returns the boxes after `text` was typed into one of them. A filled box takes the new character; a whole
 * code, pasted or offered by the system from a message, fills the row.
 */
export function spreadCode(boxes: string[], index: number, text: string): string[] {
  const held = boxes[index];
  const typed = text.length === 2 && held !== '' && text.includes(held) ? text.replace(held, '') : text;
  if (typed.length <= 1) return boxes.map((box, at) => (at === index ? typed : box));
  const start = typed.length >= boxes.length ? 0 : index;
  return boxes.map((box, at) => typed[at - start] ?? box);
}
