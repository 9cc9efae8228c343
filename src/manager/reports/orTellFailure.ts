import { inOwnTerms } from '../../core/languages/inOwnTerms';
import { showFailureBriefly } from '../../core/showFailure';

/** A failure is told in a word, and still reaches the list that asked. */
export async function orTellFailure<Reply>(asked: Promise<Reply>, text: string): Promise<Reply> {
  try {
    return await asked;
  } catch (failure) {
    showFailureBriefly(inOwnTerms(text));
    throw failure;
  }
}
