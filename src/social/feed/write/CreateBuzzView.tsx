import { useRef, useState } from 'react';
import { parseJson } from '../../../core/lib/parseJson';
import type { BuzzPostRecord } from '../../../models/buzz/BuzzPostItem';
import type { ScreenProps } from '../../../shell/registry';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../../ui/lists/useLoad';
import { BuzzDataHelper } from '../../BuzzDataHelper';
import { useDraft } from '../../useDraft';
import { type EditorParams, generateBuzzPostEntry, loadEditor, type PostEntry } from './loadEditor';
import { PostEditor } from './PostEditor';
import { useClose } from './useClose';

/** A new post belongs to the place that it is written for. */
function draftOf({ editBuzzPreReq, buzzCreatePreReq }: EditorParams): string {
  if (editBuzzPreReq?.buzzPostId) return `draft ${editBuzzPreReq.buzzPostId}`;
  const { buzzType, buzzPostShareType, contextId } = buzzCreatePreReq ?? {};
  return `new post ${[buzzType, buzzPostShareType, contextId].join()}`;
}

/** Writes a new post or goes on with a draft. */
export function CreateBuzzView({ navigation, route }: ScreenProps<'CREATE_BUZZ_VIEW'>) {
  const params = route.params ?? {};
  const { text, write } = useDraft(draftOf(params));
  const [kept] = useState(() => parseJson<BuzzPostRecord>(text) ?? undefined);
  const reserved = useRef<Promise<PostEntry> | null>(null);
  /** Once for each editor, also when something else has to be asked for again. */
  const reserve = () => {
    reserved.current ??= generateBuzzPostEntry(params).catch((failure) => {
      reserved.current = null;
      throw failure;
    });
    return reserved.current;
  };
  const load = useLoad({ key: ['postEditor', route.key], load: () => loadEditor(params, reserve, kept) });

  const leaveEarly = () => {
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
          keep={(post) => write(post ? JSON.stringify(post) : '')}
        />
      )}
    />
  );
}
