import { useRef, useState } from 'react';
import { parseJson } from '../../../core/lib/parseJson';
import { withOwnWrites } from '../../../core/requests/ownWrites';
import { BuzzPostItem } from '../../../models/buzz/BuzzPostItem';
import type { ScreenProps } from '../../../shell/registry';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../../ui/lists/useLoad';
import { draftReader, useDraft } from '../../../ui/useDraft';
import { BuzzDataHelper } from '../../BuzzDataHelper';
import { fetchDraft } from '../requests';
import {
  type EditorParams,
  generateBuzzPostEntry,
  type KeptPost,
  loadEditor,
  type PostEntry,
} from './loadEditor';
import { PostEditor } from './PostEditor';
import { placeOfPost } from './placeOfPost';
import { useClose } from './useClose';

/**
 * Deletes the draft of something shared, unless its author has written in it or published it: a browser's Forward
 * opens its editor again even then.
 */
async function dropDraft(params: EditorParams, isNeeded: () => boolean) {
  const proposed = new BuzzPostItem(params.editBuzzPreReq?.buzzPost);
  // The server may still return a deleted draft, but would refuse to delete it twice.
  if (BuzzDataHelper.isDeleted(proposed.buzzPostId)) return;
  const found = await fetchDraft(proposed);
  if (!found || isNeeded()) return;
  const stored = new BuzzPostItem(withOwnWrites(placeOfPost(params), found));
  const isUntouched = ['', proposed.buzzPostContent.trim()].includes(stored.buzzPostContent.trim());
  if (stored.isDraft() && isUntouched && stored.attachments.length === 0)
    await BuzzDataHelper.deleteDraftBuzz(proposed.buzzPostId, true);
}

/** Writes a new post or continues a draft. */
export function CreateBuzzView({ navigation, route }: ScreenProps<'CREATE_BUZZ_VIEW'>) {
  const params = route.params ?? {};
  const { text, write } = useDraft(placeOfPost(params));
  const [kept] = useState(() => parseJson<KeptPost>(text) ?? undefined);
  const reserved = useRef<Promise<PostEntry> | null>(null);
  /** Creates the post's entry on the server: only once, even if other data has to be loaded again. */
  const reserve = () => {
    reserved.current ??= generateBuzzPostEntry(params).catch((failure) => {
      reserved.current = null;
      throw failure;
    });
    return reserved.current;
  };
  const load = useLoad({ key: ['postEditor', route.key], load: () => loadEditor(params, reserve, kept) });

  const leaveEarly = () => {
    // What is shared has its draft before the editor opens; other drafts were written by their author.
    const { buzzCreatePreReq, editBuzzPreReq } = params;
    if (buzzCreatePreReq?.buzzPostMetaData && editBuzzPreReq?.buzzPostId) {
      const place = placeOfPost(params);
      const readKept = draftReader(place);
      const isOpenAgain = () =>
        navigation
          .getState()
          .routes.some(
            ({ name, params: own }: typeof route) => name === route.name && placeOfPost(own ?? {}) === place,
          );
      void dropDraft(params, () => readKept() !== '' || isOpenAgain());
    }
    reserved.current?.then(
      ({ post }) => BuzzDataHelper.deleteDraftBuzz(post.buzzPostId, true),
      () => undefined,
    );
    navigation.goBack();
  };
  useClose(navigation, leaveEarly, !load.data);

  return (
    <DataFetchAndDisplayPattern
      {...load}
      refresh={undefined}
      showData={() => (
        <PostEditor
          start={load.data!}
          params={params}
          navigation={navigation}
          keep={(post) => write(post ? JSON.stringify({ post, begunWith: load.data!.begunWith }) : '')}
        />
      )}
    />
  );
}
