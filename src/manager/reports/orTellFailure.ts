import { inOwnTerms } from '../../core/languages/inOwnTerms';
import { showFailureBriefly } from '../../core/showFailure';

/** Shows a short message if the request fails, and passes the failure on. */
export async function orTellFailure<Reply>(asked: Promise<Reply>, text: string): Promise<Reply> {
  try {
    return await asked;
  } catch (failure) {
    showFailureBriefly(inOwnTerms(text));
    throw failure;
  }
}
