/** What a skill's lists show: modules or content items. */
export type LearningKind = 'modules' | 'artefacts';

export type OfferedKinds = Record<LearningKind, boolean>;

/** Content items come first; null while there is neither. */
export const firstKind = ({ modules, artefacts }: OfferedKinds): LearningKind | null =>
  artefacts ? 'artefacts' : modules ? 'modules' : null;

/** The two buttons work as one switch: a press on either changes sides, where there are two. */
export function nextKind(chosen: LearningKind | null, pressed: LearningKind, offered: OfferedKinds) {
  if (!chosen || !offered.modules || !offered.artefacts) return pressed;
  return chosen === 'modules' ? 'artefacts' : 'modules';
}
