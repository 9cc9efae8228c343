/** A skill's lists show either modules or content items. */
export type LearningKind = 'modules' | 'artefacts';

export type OfferedKinds = Record<LearningKind, boolean>;

/** The kind to show at first: content items if there are any. Null if there is neither. */
export const firstKind = ({ modules, artefacts }: OfferedKinds): LearningKind | null =>
  artefacts ? 'artefacts' : modules ? 'modules' : null;

/** If both kinds are on offer, the two buttons work as one switch: a press on either shows the other kind. */
export function nextKind(chosen: LearningKind | null, pressed: LearningKind, offered: OfferedKinds) {
  if (!chosen || !offered.modules || !offered.artefacts) return pressed;
  return chosen === 'modules' ? 'artefacts' : 'modules';
}
