import type { AssignmentWork } from './useAssignment';

export const areAttachmentsAllowed = ({ assignment }: Pick<AssignmentWork, 'assignment'>) =>
  assignment.isAttachmentAllowed() || assignment.isWebCamAllowed();

/** A file counts as much as a text, and where it is asked for, only a file does. */
export function isAnswered({ assignment, answers }: AssignmentWork, index: number): boolean {
  const { responseText, responseAttachments } = answers[index];
  const hasFile = responseAttachments.length > 0;
  if (assignment.grades[index].isAttachmentMandatory) return hasFile;
  return responseText.trim() !== '' || (areAttachmentsAllowed({ assignment }) && hasFile);
}
