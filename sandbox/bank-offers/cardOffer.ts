/*
 * Plays both the shop's and the card network's side of linking a bank card. A member asks for an
 * address with a random visit ID, enters a card on that page, and is redirected to an end page
 * that carries the ID as `EUID`. The app then sends the ID to `update`, which turns the visit into
 * a link, asks for a one-time code, and validates it. Only the last step changes the member's
 * profile and saved cards. Visits and links are kept in memory for each sandbox.
 */
import { randomUUID } from 'node:crypto';
import type { Context } from 'hono';
import { html } from 'hono/html';
import { K7_SCHEMA } from '../../App/config/schemas';
import { CODE } from '../account/howToLogIn';
import type { Member, Members } from '../account/members';
import type { Hosts } from '../app';
import { refuse } from '../cart/lines';
import { inLanguage, languageOf } from '../language';
import { sendImage } from '../product/media';
import { page } from '../web-view/page';
import data from './cardOffer.json';

const OFFER = 'CF_ZEZAZ';

/** A member on the card network's page, and the card number that they have entered there. */
interface Visit {
  /**
   * The page itself has no login, so this is what ties the entered card to a member. `update`
   * accepts the visit only from the same one.
   */
  owner: Member;
  card?: string;
}
/** A card that is being linked, and the token of its one-time code. */
interface Link {
  card: string;
  /**
   * Missing until a code has been requested. A new request replaces it, so only the latest token
   * is valid.
   */
  token?: string;
}

/**
 * The same size as the rectangle in the drawing below, so the two have to change together.
 */
const FACE = [160, 100];
/**
 * SVG paints in document order, so `mark` comes last to lie on top of the card.
 */
const drawCardFace = (mark = '') => `
  <rect width="160" height="100" rx="12" fill="#8341EE"/><path d="M0 24h160v16H0Z" fill="#5A22B5"/>
  <rect x="14" y="56" width="30" height="22" rx="4" fill="#FFC400"/><path d="M84 70a10 10 0 0 1 10-10h12m-2 20H94a10 10 0 0 1-10-10m30-10h10a10 10 0 0 1 0 20h-12M98 70h20" fill="none" stroke="#fff" stroke-width="5" stroke-linecap="round"/>${mark}`;
const faces: Readonly<Record<string, string | undefined>> = {
  'face.svg': drawCardFace(),
  'linked.svg': drawCardFace(
    '<circle cx="138" cy="22" r="16" fill="#429F1C"/><path d="m130 22 6 6 11-12" fill="none" stroke="#fff" stroke-width="4" stroke-linecap="round"/>',
  ),
};

/**
 * Members link a card on the card network's page, and confirm it with a one-time code. After that, they get offers for
 * linked cards.
 */
export function cardOfferRoutes({ commerce }: Hosts, members: Members) {
  const visits = new Map<string, Visit>();
  // There is one link for each member, so linking another card replaces the one before.
  const links = new Map<Member, Link>();
  const path = `${K7_SCHEMA}/cashleaf/partnership/${OFFER}`;
  const { only } = members;

  commerce.get('/medias/card-offer/:name', (c) => sendImage(c, faces[c.req.param('name')], FACE));

  const END = '/card-network/enrollment/success';
  const REFUSED = `${END}?SUCESS=FALSE`;
  commerce.get(
    `${path}/enroll`,
    only((c, owner) => {
      // The ID travels through the page's address and comes back in its form post, because a form
      // without an `action` posts to the address that it was loaded from, query included.
      const visit = randomUUID();
      visits.set(visit, { owner });
      const query = new URLSearchParams({ visit, lang: c.req.query('lang') ?? '', cancelUrl: REFUSED });
      return c.json({ url: `${new URL(c.req.url).origin}/card-network/enrol?${query}` });
    }),
  );
  commerce.get('/card-network/enrol', (c) => {
    const words = inLanguage(data.words, languageOf(c)) as Record<keyof typeof data.words, string>;
    return c.html(
      page(
        languageOf(c),
        words.title,
        html`<h1>${words.title}</h1>
          <form method="post">
            <label>${words.card} <input name="card" inputmode="numeric" autocomplete="off" list="cards" /></label>
            <datalist id="cards">${data.cards.map((card) => html`<option value="${card}"></option>`)}</datalist>
            <button>${words.link}</button>
            <fieldset>
              <button name="leave" value="yes">${words.none}</button>
              <p>${words.about}</p>
            </fieldset>
          </form>`,
      ),
    );
  });
  commerce.post('/card-network/enrol', async (c) => {
    const EUID = c.req.query('visit') ?? '';
    const visit = visits.get(EUID);
    if (!visit) return c.notFound();
    const form = new URLSearchParams(await c.req.text());
    const membership = { EUID, UID: visit.owner.profile.cfId };
    // Leaving without a card still ends on the success page, but without a `CID`, and no card is
    // stored in the visit. Status 303 makes the browser load that page with GET after the post.
    if (form.get('leave')) return c.redirect(`${END}?${new URLSearchParams(membership)}`, 303);
    // Spaces between groups of digits are dropped, because the number has to equal one in the data
    // file exactly.
    const card = form.get('card')?.replaceAll(' ', '') ?? '';
    if (!data.cards.includes(card)) return c.redirect(REFUSED, 303);
    visit.card = card;
    return c.redirect(`${END}?${new URLSearchParams({ ...membership, CID: randomUUID() })}`, 303);
  });
  // In a browser the app can't read the iframe's URL, so the page posts it to the app.
  commerce.get(END, (c) =>
    c.html(
      html`<script>
        parent.postMessage(location.href, '*');
      </script>`,
    ),
  );

  commerce.post(
    `${path}/update`,
    only(async (c, member) => {
      const { userId = '' } = await c.req.json<{ userId?: string }>();
      const { owner, card } = visits.get(userId) ?? {};
      // An unknown ID leaves `owner` undefined, which never equals the member. It is refused in
      // the same way as another member's visit and one without a card.
      if (owner !== member || !card) return refuse(c, { msgCode: 'E150001' });
      // A visit can be used once. Repeating the request is refused, and the card goes on in the
      // link.
      visits.delete(userId);
      links.set(member, { card });
      return c.json({});
    }),
  );
  commerce.post(
    `${path}/otp`,
    only((c, member) => {
      const link = links.get(member);
      if (!link) return refuse(c, { msgCode: 'E150001' });
      link.token = randomUUID();
      return c.json({ token: link.token });
    }),
  );
  const enrolCard = (c: Context, member: Member, { card }: Link) => {
    // The offer's earlier group is removed before it is added again, so linking twice doesn't
    // leave it in the profile twice.
    const others = member.profile.userGroups.filter(({ uid }) => uid !== OFFER);
    Object.assign(member.profile, { userGroups: [...others, { uid: OFFER, crmSegmentCodes: ['101'] }] });
    // Only the first six and last four digits are compared. Of a number with 16 digits, the six in
    // the middle don't count, so every saved card that agrees in the other ten is marked as
    // enrolled.
    for (const saved of member.cards ?? [])
      if (saved.cardNumber.startsWith(card.slice(0, 6)) && saved.cardNumber.endsWith(card.slice(-4)))
        saved.availableProgramsList = [{ programName: OFFER, isEnrolled: true }];
    return c.json({ status: 'VERIFIED' });
  };
  commerce.post(
    `${path}/otp/validate`,
    only(async (c, member) => {
      const { passphrase, token } = await c.req.json<{ passphrase?: string; token?: string }>();
      const link = links.get(member);
      // The first condition is needed for a link without a requested code: its token is undefined,
      // and a request without a token would otherwise match it.
      if (!link?.token || token !== link.token || passphrase !== CODE) return refuse(c, { msgCode: 'E150002' });
      return enrolCard(c, member, link);
    }),
  );
}
