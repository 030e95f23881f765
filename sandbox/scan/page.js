// What the stores' pages do when the app calls them.
const query = new URLSearchParams(location.search);
const known = { token: query.get('token'), langId: query.get('langId') };

/** The app is asked by addresses of its own. */
function ask(address) {
  const link = Object.assign(document.createElement('a'), { href: address, hidden: true });
  document.body.append(link);
  link.click();
  link.remove();
}
async function send(path, fields = {}) {
  try {
    const response = await fetch(`/SAG/Basket/${path}?${new URLSearchParams({ ...known, ...fields })}`, {
      method: 'POST',
    });
    return response.ok ? await response.json() : { responseCode: '99' };
  } catch {
    return { responseCode: '99' };
  }
}
const answer = (record) => document.postMessage(btoa(encodeURIComponent(JSON.stringify(record))));

async function addItem(code, type) {
  const record = await send('Add', { code, type });
  answer(record);
  if (record.list === undefined) return;
  document.querySelector('#basket').innerHTML = record.list;
  ask(`sag://updateQty?${record.count}`);
}
const updateMemberNumber = async (number, email) => answer(await send('Member', { number, email }));
async function checkStatus() {
  const record = await send('Status');
  answer(record);
  if (record.paid) location.replace(`thanks.html${location.search}&basketNumber=${record.paid}`);
}
async function getPaymentConfig(method) {
  const text = JSON.stringify(await send('Pay', { method }));
  document.postMessage(btoa(String.fromCharCode(...new TextEncoder().encode(text))));
}

Object.assign(window, { addItem, updateMemberNumber, checkStatus, getPaymentConfig, updatePaymentResult: checkStatus });
