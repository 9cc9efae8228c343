import { fillTerms } from '../../core/languages/fillTerms';
import { showFailureBriefly } from '../../core/showFailure';

/** Shows a short message if the request fails, and passes the failure on. */
export async function orShowFailure<Reply>(asked: Promise<Reply>, text: string): Promise<Reply> {
  try {
    return await asked;
  } catch (failure) {
    showFailureBriefly(fillTerms(text));
    throw failure;
  }
}
