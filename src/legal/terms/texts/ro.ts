/*
 * Supplies the Romanian wording of the same agreement as one constant built from paragraphs and
 * their text runs. Emphasis and centring come from the shared helpers, and addresses come from the
 * links object, so the translation holds words and order but no address of its own. The
 * arbitration link appears three times, once in clause g and twice in clause h, and all three read
 * the same property, so they cannot drift apart. Because paragraphs are told apart only by
 * position, a clause added, moved or dropped here breaks the paragraph-by-paragraph match with the
 * Portuguese constant.
 */
import { center, links, strong, type Wording } from '../../wording';

/**
 * Defined terms are inflected, so Serviciile also appears as Serviciilor, and Litigiu as Litigiul
 * or Litigiului; replacing a single form would leave others behind. The capital letter marks the
 * defined sense given in clause 10.a, which leaves out intellectual property claims. Amounts and
 * periods are literal text and must agree with the Portuguese: 60 days for settlement, 30 days to
 * opt out, one year to claim. In 1.000 the dot separates thousands. Under clause k, a last offer
 * of 400 and an award of 600 lead to a payment of 1,000, while an award of 1,500 is paid as it
 * stands.
 */
export const ro: Wording = [
  [center('CONDIȚIILE DE UTILIZARE KESTRAVEL')],
  [
    strong(
      'ATENȚIE: SECȚIUNEA 10 VĂ OBLIGĂ SĂ SOLUȚIONAȚI LITIGIILE CU NOI PRIN ARBITRAJ INDIVIDUAL ȘI OBLIGATORIU. EA LIMITEAZĂ CEEA CE PUTEȚI CERE UNEI INSTANȚE ȘI TERMENUL ÎN CARE PUTEȚI FORMULA O PRETENȚIE ȘI EXCLUDE ACȚIUNILE COLECTIVE.',
    ),
  ],
  [
    'Prezentul contract se încheie între dumneavoastră și Halvorn și afiliații săi (împreună „HVT” sau „noi”). El privește Kestravel, magazinul nostru de aplicații pentru dispozitivul dumneavoastră de stocare, împreună cu software-ul, paginile web și serviciile online aferente („Serviciile”).',
  ],
  [
    strong(
      'PRIN ACCEPTAREA PREZENTULUI CONTRACT SAU PRIN UTILIZAREA SERVICIILOR, VĂ OBLIGAȚI SĂ ÎL RESPECTAȚI, ÎMPREUNĂ CU DECLARAȚIA DE CONFIDENȚIALITATE HVT MENȚIONATĂ ÎN SECȚIUNEA 5. DACĂ NU SUNTEȚI DE ACORD, NU UTILIZAȚI SERVICIILE.',
    ),
  ],
  [
    'Putem modifica prezentul contract. Vă vom informa despre modificările importante înainte de intrarea lor în vigoare, iar prin utilizarea ulterioară a Serviciilor le acceptați. Pentru a utiliza Serviciile trebuie să aveți cel puțin 18 ani sau vârsta majoratului din locul în care locuiți.',
  ],
  [strong('1. UTILIZAREA SERVICIILOR ȘI LIMITELE EI')],
  [
    'Cât timp respectați prezentul contract, vă acordăm o licență personală, limitată și neexclusivă de utilizare a Serviciilor cu un dispozitiv de stocare produs de noi pe care îl dețineți sau la care ați fost invitat. Licența nu este transmisibilă.',
  ],
  [
    'Serviciile vă permit să găsiți, să instalați și să utilizați aplicații pentru dispozitivul de stocare. Unele sunt create de noi, altele de terți. O aplicație poate avea condiții proprii, care se aplică în completarea celor de față.',
  ],
  [
    'Nu puteți utiliza Serviciile pentru a încălca legea sau drepturile altora, pentru a răspândi software dăunător ori pentru a accesa un sistem fără permisiune. Nu puteți perturba, copia, revinde sau supune ingineriei inverse Serviciile decât în măsura permisă expres de lege.',
  ],
  [strong('2. DREPTURI REZERVATE NOUĂ ȘI LICENȚIATORILOR NOȘTRI')],
  [
    'Serviciile sunt licențiate, nu vândute. Noi și licențiatorii noștri păstrăm toate drepturile pe care prezentul contract nu vi le acordă expres. Fișierele dumneavoastră rămân ale dumneavoastră.',
  ],
  [strong('3. DISPOZITIVE ALE ALTOR PRODUCĂTORI')],
  [
    'Pentru a utiliza Serviciile puteți avea nevoie de un telefon, un computer sau alt dispozitiv al altui producător. Nu răspundem pentru aceste dispozitive și nu garantăm că Serviciile vor funcționa cu fiecare dintre ele.',
  ],
  [strong('4. ACTUALIZĂRI')],
  [
    'Putem actualiza Serviciile și aplicațiile de pe dispozitivul de stocare, inclusiv automat și fără notificare. O actualizare poate adăuga, modifica sau elimina funcții. Prezentul contract se aplică oricărei actualizări.',
  ],
  [strong('5. ÎNREGISTRARE, DATE PERSONALE, PLĂȚI ȘI TAXE')],
  [
    'Pentru a utiliza Serviciile aveți nevoie de un cont, ale cărui date trebuie să le mențineți corecte. Colectăm date despre cont, dispozitiv și utilizarea Serviciilor așa cum prevede ',
    strong('Declarația de confidențialitate HVT'),
    ', pe care o puteți citi la ',
    links.privacyStatement,
    '. Când activați o aplicație a altui producător, îi comunicăm acestuia datele necesare aplicației, în măsura în care permite ',
    strong('Declarația de confidențialitate HVT'),
    '. Utilizarea datelor de către acel producător este guvernată de propria sa politică, nu de ',
    strong('Declarația de confidențialitate HVT'),
    '.',
  ],
  [
    'Unele aplicații sunt contra cost. Plățile sunt procesate de un prestator extern, conform condițiilor sale. Achizițiile sunt definitive, dacă legea sau oferta nu prevede altfel.',
  ],
  [
    'Suportați toate impozitele și taxele aferente achizițiilor și utilizării Serviciilor, cu excepția impozitelor pe veniturile noastre.',
  ],
  [strong('6. DATELE DUMNEAVOASTRĂ DE AUTENTIFICARE')],
  [
    'Păstrați secrete numele de utilizator și parola. Răspundeți pentru ceea ce se face cu contul dumneavoastră. Anunțați-ne imediat dacă bănuiți că cineva l-a folosit fără permisiune.',
  ],
  [strong('7. CONȚINUT ȘI SERVICII ALE TERȚILOR')],
  [
    'Serviciile pot trimite la conținut, aplicații și servicii ale terților, pe care nu le controlăm și nu le susținem. Răspundem notificărilor de încălcare și putem închide conturile celor care încalcă drepturi în mod repetat, așa cum prevede ',
    strong('Politica HVT privind drepturile de autor'),
    ', pe care o puteți citi la ',
    links.copyright,
    '.',
  ],
  [
    'Noi decidem ce aplicații ale terților sunt oferite și le putem restricționa sau retrage oricând. Nu garantăm că o aplicație va rămâne disponibilă.',
  ],
  [strong('8. EXCLUDEREA GARANȚIILOR')],
  [
    'ÎN MĂSURA PERMISĂ DE LEGE, SERVICIILE SUNT FURNIZATE „CA ATARE” ȘI „ÎN LIMITA DISPONIBILITĂȚII”. NU ACORDĂM NICIO GARANȚIE, EXPRESĂ SAU IMPLICITĂ, INCLUSIV DE VANDABILITATE, DE ADECVARE LA UN ANUMIT SCOP SAU DE NEÎNCĂLCARE A DREPTURILOR.',
  ],
  [
    'NU GARANTĂM CĂ SERVICIILE VOR FI NEÎNTRERUPTE, SIGURE SAU LIPSITE DE ERORI. PĂSTRAȚI O COPIE SEPARATĂ A FIȘIERELOR. DREPTURILE PE CARE LEGEA VI LE CONFERĂ ÎN CALITATE DE CONSUMATOR NU SUNT AFECTATE.',
  ],
  [strong('9. LIMITAREA RĂSPUNDERII')],
  [
    'ÎN MĂSURA PERMISĂ DE LEGE, NOI ȘI LICENȚIATORII NOȘTRI NU RĂSPUNDEM PENTRU DAUNE INDIRECTE, INCIDENTALE SAU SUBSECVENTE ORI PENTRU PIERDERI DE DATE SAU DE PROFIT DECURGÂND DIN SERVICII.',
  ],
  [
    'RĂSPUNDEREA NOASTRĂ TOTALĂ ESTE LIMITATĂ LA SUMA PLĂTITĂ DE DUMNEAVOASTRĂ PENTRU SERVICII ÎN CELE DOUĂSPREZECE LUNI ANTERIOARE PRETENȚIEI SAU LA 25 DE DOLARI SUA, DACĂ ACEASTĂ SUMĂ ESTE MAI MARE. NICIO PREVEDERE DE AICI NU LIMITEAZĂ O RĂSPUNDERE CARE NU POATE FI LIMITATĂ POTRIVIT LEGII.',
  ],
  [strong('10. LITIGII ȘI ARBITRAJ')],
  [
    strong('a. Litigii.'),
    ' „Litigiu” înseamnă orice pretenție sau neînțelegere între dumneavoastră și noi privind Serviciile sau prezentul contract, indiferent de temeiul juridic. ',
    strong('PRETENȚIILE PRIVIND VALABILITATEA SAU ÎNCĂLCAREA DREPTURILOR DE PROPRIETATE INTELECTUALĂ NU SUNT LITIGII.'),
  ],
  [
    strong('b. Notificarea unui Litigiu.'),
    ' Partea care invocă un Litigiu trebuie mai întâi să îi scrie celeilalte, indicând numele, adresa, faptele și ceea ce solicită. Scrieți departamentului nostru juridic la adresa de pe ambalajul dispozitivului. Părțile vor încerca apoi, timp de 60 de zile, o soluționare amiabilă.',
  ],
  [
    strong('c. Arbitraj obligatoriu.'),
    ' Litigiul nesoluționat astfel este judecat de un arbitru neutru. ',
    strong('DUMNEAVOASTRĂ ȘI NOI RENUNȚĂM LA DREPTUL CA UN LITIGIU SĂ FIE SOLUȚIONAT DE UN JUDECĂTOR SAU DE UN JURIU.'),
    ' Hotărârea arbitrală este definitivă și poate fi pusă în executare de orice instanță competentă.',
  ],
  [
    strong('d. Cereri cu valoare redusă.'),
    ' Puteți, în schimb, să supuneți Litigiul instanței pentru cereri cu valoare redusă de la locul în care locuiți, dacă sunt îndeplinite condițiile acesteia.',
  ],
  [
    strong(
      'e. TERMEN. ÎN MĂSURA PERMISĂ DE LEGE, O PRETENȚIE TREBUIE FORMULATĂ ÎN TERMEN DE UN AN DE LA DATA LA CARE PUTEA FI FORMULATĂ PRIMA OARĂ. DUPĂ ACEEA, EA SE PRESCRIE.',
    ),
  ],
  [
    strong(
      'f. EXCLUDEREA ACȚIUNILOR COLECTIVE. FIECARE LITIGIU SE SOLUȚIONEAZĂ INDIVIDUAL. NICI DUMNEAVOASTRĂ, NICI NOI NU PUTEM INIȚIA O ACȚIUNE SAU UN ARBITRAJ COLECTIV ORI ÎN REPREZENTARE ȘI NICI PARTICIPA LA ACESTEA.',
    ),
  ],
  [
    strong('g. Reguli și procedură.'),
    ' Arbitrajul urmează regulile pentru consumatori ale instituției de arbitraj, publicate la ',
    links.arbitration,
    ' și aplicabile în măsura în care sunt compatibile cu prezenta secțiune.',
  ],
  [
    strong('h. Inițierea arbitrajului.'),
    ' Completați cererea de arbitraj disponibilă la ',
    links.arbitration,
    '. Trimiteți-ne un exemplar, iar altul biroului instituției indicat la ',
    links.arbitration,
    ' (împreună cu taxa de înregistrare).',
  ],
  [
    strong('i. Audieri.'),
    ' Audierea are loc prin telefon sau video ori, dacă arbitrul consideră necesar, în persoană, în apropierea domiciliului dumneavoastră. Părțile pot conveni ca hotărârea să fie dată doar pe baza înscrisurilor.',
  ],
  [
    strong('j. Taxe.'),
    ' Plătim taxele instituției și onorariul arbitrului și vă rambursăm taxa de înregistrare, cu excepția cazului în care arbitrul consideră pretenția dumneavoastră abuzivă.',
  ],
  [
    strong('k. Hotărâre peste ultima noastră ofertă.'),
    ' Dacă arbitrul vă acordă mai mult decât ultima noastră ofertă scrisă, vă plătim suma acordată sau 1.000 de dolari SUA, oricare este mai mare.',
  ],
  [
    strong('l. Onorarii de avocat.'),
    ' În cazul prevăzut în secțiunea 10.k, plătim și onorariile rezonabile ale avocatului dumneavoastră. Nu vă vom cere să le plătiți pe ale noastre decât dacă arbitrul consideră pretenția abuzivă.',
  ],
  [
    strong('m. Dreptul de refuz.'),
    ' Puteți refuza prezenta secțiune scriindu-ne în termen de 30 de zile de la prima acceptare a contractului. Restul contractului rămâne atunci în vigoare.',
  ],
  [
    strong('n. Divizibilitate.'),
    ' Dacă secțiunea 10.f nu poate fi aplicată unui Litigiu, acesta este soluționat de o instanță. Dacă o altă parte a prezentei secțiuni nu poate fi aplicată, restul rămâne aplicabil.',
  ],
  [strong('11. UTILIZATORI GUVERNAMENTALI')],
  [
    'Serviciile sunt software comercial, dezvoltat din fonduri private. Agențiile guvernului Statelor Unite, ca și ale oricărui alt guvern, primesc numai drepturile pe care prezentul contract le acordă oricărui utilizator.',
  ],
  [strong('12. CONTROLUL EXPORTURILOR')],
  [
    'Trebuie să respectați legile privind exporturile și sancțiunile aplicabile Serviciilor. Nu le puteți utiliza într-o țară și nu le puteți transmite unei țări sau persoane dacă aceste legi o interzic.',
  ],
  [strong('13. DESPĂGUBIRE')],
  [
    'În măsura permisă de lege, ne veți despăgubi pentru pretențiile terților, inclusiv pentru cheltuielile juridice rezonabile, apărute pentru că ați încălcat prezentul contract sau legea la utilizarea Serviciilor.',
  ],
  [strong('14. ÎNCETARE')],
  [
    'Puteți denunța oricând prezentul contract dezactivând aplicațiile și încetând să utilizați Serviciile. Vă putem suspenda sau retrage accesul dacă încălcați contractul sau dacă încetăm furnizarea Serviciilor.',
  ],
  ['Odată cu contractul încetează și licența. Secțiunile 2, 5, 8–10, 13, 14 și 17 continuă să se aplice.'],
  [strong('15. COMPONENTE CU SURSĂ DESCHISĂ')],
  [
    'Serviciile conțin software cu sursă deschisă, supus unor licențe proprii. Dacă o astfel de licență vă acordă mai multe drepturi decât prezentul contract, ea prevalează.',
  ],
  [strong('16. ASISTENȚĂ ȘI OPINII')],
  [
    'Găsiți ajutor pentru Servicii la ',
    links.support,
    '. Pentru o aplicație a altui producător, adresați-vă acestuia. Putem folosi liber și fără plată ideile și opiniile pe care ni le trimiteți.',
  ],
  [strong('17. DISPOZIȚII GENERALE')],
  [
    'Acesta este întregul acord dintre dumneavoastră și noi privind Serviciile. Dacă o parte a sa nu poate fi aplicată, restul rămâne în vigoare. Neexercitarea unui drept nu înseamnă că renunțăm la el. Nu puteți cesiona contractul; noi îl putem cesiona unui succesor. El este guvernat de legea locului în care avem sediul social, fără a vă lipsi de protecția normelor imperative de la locul în care locuiți.',
  ],
  ['Ultima actualizare: iulie 2018'],
];
