// Captions, comments and reactions, on an album or a post and on the files in it.

import {
  COMMENTS_FETCH_LIMIT,
  EMPTY,
  NOTIFICATIONS_CENTER_FIELDS,
  type Operation,
  REACTIONS_FETCH_LIMIT,
} from '@/config/constants';
import type { CommentRecord } from '@/store/state/content/records';
import { ask, SEND_JSON, toQueryString, url } from '../../http';
import { having } from '../../readers';
import { aFile, aFileGroup, fileInGroupUrl, fileUrl, groupUrl, type Paging, pageOf, type Sorting } from './records';

interface Group {
  readonly fileGroupID: string;
}

interface FileInGroup extends Group {
  readonly fileID: string;
}

const ofGroup = (base: string, { fileGroupID }: Group) => groupUrl(base, fileGroupID);
const ofFile = (base: string, { fileGroupID, fileID }: FileInGroup) => fileInGroupUrl(base, fileGroupID, fileID);

/** Also the calls without a body name its type. */
const headers = SEND_JSON;

const describing =
  (operation: Operation, urlOf: (base: string, id: string) => string) =>
  async (base: string, token: string, id: string, description: string, msgid: string) =>
    ask(operation, urlOf(base, id), { token, msgid, method: 'PATCH', json: { description } });

export const setFileDescriptionPatchCall = describing('setFileDescription', fileUrl);
export const setFileGroupDescriptionPatchCall = describing('setFileGroupDescription', groupUrl);

const reactingToGroup =
  (operation: Operation, method: 'PUT' | 'DELETE') =>
  async (base: string, token: string, groupId: string, kind: string, msgid: string) =>
    ask(operation, url`${groupUrl(base, groupId)}/reactions/${kind}`, { token, msgid, method, headers });

const reactingToFile =
  (operation: Operation, method: 'PUT' | 'DELETE') =>
  async (base: string, token: string, groupId: string, fileId: string, kind: string, msgid: string) =>
    ask(operation, url`${fileInGroupUrl(base, groupId, fileId)}/reactions/${kind}`, { token, msgid, method, headers });

export const createReactionForFileGroupCall = reactingToGroup('createReactionForFileGroup', 'PUT');
export const deleteReactionForFileGroupCall = reactingToGroup('deleteReactionForFileGroup', 'DELETE');
export const createReactionForFileInFileGroupCall = reactingToFile('createReactionForFileInFileGroup', 'PUT');
export const deleteReactionForFileInFileGroupCall = reactingToFile('deleteReactionForFileInFileGroup', 'DELETE');

const pageOfComments = pageOf('comments', having<CommentRecord>('id'));

const listingComments =
  <Item>(operation: Operation, urlOf: (base: string, item: Item) => string) =>
  async (base: string, token: string, options: Item & Paging & Pick<Sorting, 'order'>, msgid: string) => {
    const { limit = COMMENTS_FETCH_LIMIT, pageToken = EMPTY, order = 'desc' } = options;
    const query = { limit, pageToken, order };
    return ask(operation, `${urlOf(base, options)}/comments`, { token, msgid, headers, query, shape: pageOfComments });
  };

export const getCommentsForFileGroupCall = listingComments('getCommentsForFileGroup', ofGroup);
export const getCommentsForFileInFileGroupCall = listingComments('getCommentsForFileInFileGroup', ofFile);

const commenting =
  <Item>(operation: Operation, urlOf: (base: string, item: Item) => string) =>
  async (base: string, token: string, options: Item & { readonly newComment: string }, msgid: string) =>
    ask(operation, `${urlOf(base, options)}/comments`, {
      token,
      msgid,
      method: 'POST',
      json: { text: options.newComment },
    });

export const postCommentsForFileGroupCall = commenting('postCommentForFileGroup', ofGroup);
export const postCommentsForFileInFileGroupCall = commenting('postCommentForFileInFileGroup', ofFile);

const commentUrl = (base: string, id: string) => url`${base}/sdk/v1/comments/${id}`;

export const patchCommentCall = async (
  base: string,
  token: string,
  { commentID, newText, msgid }: { commentID: string; newText: string; msgid: string },
) => ask('patchComment', commentUrl(base, commentID), { token, msgid, method: 'PATCH', json: { text: newText } });

export const deleteCommentCall = async (base: string, token: string, commentId: string, msgid: string) =>
  ask('deleteComment', commentUrl(base, commentId), { token, msgid, method: 'DELETE', headers });

interface Details extends Pick<Paging, 'limit'> {
  readonly msgid: string;
  /** An album comes with its photos, of each of which the box then tells no more than this. */
  readonly fields?: readonly string[];
}

const details = ({ fields = NOTIFICATIONS_CENTER_FIELDS, limit = REACTIONS_FETCH_LIMIT }: Partial<Details>) =>
  toQueryString({ fields, limit });

export const getFileGroupById = async (base: string, token: string, options: Group & Details) =>
  ask('getFileGroupById', `${ofGroup(base, options)}?${details(options)}`, {
    token,
    msgid: options.msgid,
    headers,
    shape: aFileGroup,
  });

export const getFileInFileGroup = async (base: string, token: string, options: FileInGroup & Omit<Details, 'limit'>) =>
  ask('getFileInfoFromFileGroup', `${ofFile(base, options)}?${details({ fields: options.fields })}`, {
    token,
    msgid: options.msgid,
    headers,
    shape: aFile,
  });
