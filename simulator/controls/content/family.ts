/*
 * Plays the other members of a family: they post photos, join by invitation or vanish, and a
 * phone's address book can be filled. Posts are groups in the content of a box, while invitations
 * belong to the state of the world, so a control that deals with both has to change each in its
 * place. All reading and removing of posts goes through one sorted list, newest first.
 */
import type { Box } from '../../box/box';
import { tellOfPost } from '../../cloud/pushes';
import { invitations, invitedTo } from '../../cloud/registry';
import { control, field, optional, WrongInput } from '../control';

/** Times travel in whole seconds, so posts that are to have an order lie so far apart. */
const SECOND = 1000;

/**
 * The filter makes a new array, so sorting leaves the map alone and callers may remove posts while
 * they loop over the result.
 */
const postsOf = ({ content }: Box) =>
  [...content.groups.values()].filter(({ isPost }) => isPost).sort((a, b) => b.cTime - a.cTime);

/** What the others of the family do. */
export const familyControls = {
  addPosts: control({
    title: 'Post photos',
    about: 'Gives the ids, newest first. Without a number of photos, the posts have one to six by turns.',
    fields: {
      box: field.box,
      person: field.person(),
      posts: optional(field.count('So many posts')),
      photos: optional(field.count('Photos in each')),
      description: optional(field.text('Description')),
    },
    run: (world, { box, person, posts = 1, photos, description }) => {
      const { content } = box;
      const { timeline } = content.tree;
      const ids = Array.from({ length: posts }, (_, index) => {
        // The first post is the newest and each further one lies a second earlier, which gives the
        // ids in the promised order.
        const cTime = Date.now() - index * SECOND;
        const post = content.createGroup({ ownerId: person.id, name: ' ', isPost: true, cTime, description });
        // The sixth post gets six photos, and the seventh starts again with one.
        const count = photos ?? 1 + (index % 6);
        // Each post starts one photo further on, and wraps so that its photos still fit. With 10
        // photos and 3 in each post, the starts run from 0 to 7 and then return to 0. The lower
        // bound of 1 covers a timeline shorter than the count: the start is then 0, and the post
        // gets what there is.
        const start = index % Math.max(1, timeline.length - count + 1);
        for (const file of timeline.slice(start, start + count)) content.putIn(post, file);
        return post.id;
      });
      // One message for the whole call, however many posts were made.
      tellOfPost(world, box, person);
      return ids;
    },
  }),
  deletePosts: control({
    title: 'Remove a post',
    about: 'Without an id, all of them.',
    fields: { box: field.box, post: optional(field.text('Id')) },
    run: (_, { box, post }) => {
      // An id that fits no post removes nothing and raises no error.
      for (const each of postsOf(box)) if (!post || each.id === post) box.content.remove(each);
    },
  }),
  readPosts: control({
    title: 'Show the posts',
    fields: { box: field.box },
    run: (_, { box }) =>
      postsOf(box).map(({ id, ownerId, description, files, loves, comments }) => ({
        id,
        ownerId,
        description,
        fileIds: [...files.keys()].map((file) => file.id),
        likedBy: [...loves],
        comments: comments.map(({ text }) => text),
      })),
  }),
  leaveOwnerAlone: control({
    title: 'Leave the owner alone',
    about: 'No other members, no invitations and no posts.',
    fields: { box: field.box },
    run: (world, { box }) => {
      // A Map allows entries to be deleted while its keys are being walked, so no copy is needed.
      for (const id of box.members.keys()) if (id !== box.owner.id) box.members.delete(id);
      for (const { invitationId } of invitedTo(world, box)) world.state(invitations).delete(invitationId);
      for (const post of postsOf(box)) box.content.remove(post);
    },
  }),
  followInvitation: control({
    title: 'Let an invited person join',
    fields: { box: field.box, email: field.text('E-mail'), waits: optional(field.flag('Waits for approval')) },
    run: (world, { box, email, waits }) => {
      // Only the input is put in lower case, so the match counts on invitations that hold their
      // address that way.
      const invitation = invitedTo(world, box).find((each) => each.email === email.toLowerCase());
      if (!invitation) throw new WrongInput(`"${email}" is not invited`);
      // The invitation is used up before the person becomes a member, so nobody is left both
      // invited and joined.
      world.state(invitations).delete(invitation.invitationId);
      box.members.set(world.people.ofEmail(email).id, waits ? 'PENDING_APPROVAL' : 'APPROVED');
    },
  }),
  seedContacts: control({
    title: 'Fill the address book',
    fields: { phone: field.phone, contacts: field.count('Contacts') },
    run: (world, { phone, contacts: length }) => {
      const contacts = Array.from({ length }, (_, index) => {
        // Names repeat after 77 contacts; the index in the e-mail keeps the addresses apart even
        // then.
        const name = `${FIRST_NAMES[index % FIRST_NAMES.length]} ${LAST_NAMES[index % LAST_NAMES.length]}`;
        return { name, emails: [`${name.replace(' ', '.').toLowerCase()}${index}@example.com`] };
      });
      world.phones.set({ contacts }, phone);
    },
  }),
};

/**
 * These are read only when seedContacts runs, after the module has loaded, so they may stand below
 * it. Their lengths, 11 and 7, share no factor, which is why every pairing turns up before one
 * repeats.
 */
const FIRST_NAMES = ['Alva', 'Bruno', 'Clara', 'David', 'Ebba', 'Farid', 'Hanna', 'Ivo', 'Leyla', 'Noah', 'Sofia'];
const LAST_NAMES = ['Berg', 'Costa', 'Dahl', 'Khan', 'Novak', 'Okafor', 'Weber'];
