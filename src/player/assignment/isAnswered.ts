import type { AssignmentWork } from './useAssignment';

export const areAttachmentsAllowed = ({ assignment }: Pick<AssignmentWork, 'assignment'>) =>
  assignment.isAttachmentAllowed() || assignment.isWebCamAllowed();

/** A text or a file is an answer; where a file is mandatory, only a file is. */
export function isAnswered({ assignment, answers }: AssignmentWork, index: number): boolean {
  const { responseText, responseAttachments } = answers[index];
  const hasFile = responseAttachments.length > 0;
  if (assignment.grades[index].isAttachmentMandatory) return hasFile;
  return responseText.trim() !== '' || (areAttachmentsAllowed({ assignment }) && hasFile);
}
